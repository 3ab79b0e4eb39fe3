namespace MORV.Client;

/// <summary>Shows several sets of rewards, each after the player has closed the previous one.</summary>
/// <param name="frameDelay">The pause between two screens, in frames at 60 frames per second.</param>
public abstract class RewardsUISequence(int frameDelay)
{
    private const float FRAMES_A_SECOND = 60;

    public abstract bool HasMoreRewards { get; }

    public Routine? Start() => Runnable.Run(RunSequenceCR(), nameof(RewardsUISequence));

    /// <summary>Called once for each set. Empty sets are skipped.</summary>
    public abstract SequenceElement NextElement();

    public IEnumerator RunSequenceCR()
    {
        // Otherwise the player could leave the hub in the pause between two screens.
        using var hold = BlockHomeUIPopUps.Hold();
        while (HasMoreRewards)
        {
            var next = NextElement();
            var isOpen = true;
            var screen = RewardsUI.OpenUI(
                next.DisplayInfos, next.UIType, () => isOpen = false, next.DungeonEncounterOwner, next.League, next.GuildGiftSender,
                next.Placement);
            if (next.Title is { } title)
                screen?.SetTitle(title);

            // When a phase ends, the screen is removed without calling back.
            while (isOpen && screen is { IsLive: true })
                yield return null;

            // Wait in seconds, because on a slow machine the same number of frames would last so long that the player would already be elsewhere.
            if (HasMoreRewards)
                yield return Wait.RealSeconds(frameDelay / FRAMES_A_SECOND);
        }
    }

    /// <inheritdoc cref="RewardsUI.OpenUI"/>
    /// <param name="Title">Null for the title of the type.</param>
    public readonly record struct SequenceElement(
        IEnumerable<DisplayInfo> DisplayInfos, RewardsUI.Type UIType, DungeonEncounterOwner? DungeonEncounterOwner = null,
        AppearanceComponent? League = null, IAuthUser? GuildGiftSender = null, long Placement = -1,
        LocalizationText? Title = null);
}
