namespace MORV.Client;

/// <summary>Shows several sets of rewards, each when the player has closed the last.</summary>
/// <param name="frameDelay">From one to the next, in frames of a fast machine.</param>
public abstract class RewardsUISequence(int frameDelay)
{
    private const float FRAMES_A_SECOND = 60;

    protected abstract bool HasMoreRewards { get; }

    public Routine? Start() => Runnable.Run(RunSequenceCR(), nameof(RewardsUISequence));

    /// <summary>Called once for each; an empty one is passed over.</summary>
    protected abstract SequenceElement NextElement();

    private IEnumerator RunSequenceCR()
    {
        // In the pause between two screens the player would leave the hub.
        using var hold = BlockHomeUIPopUps.Hold();
        var isFirst = true;
        while (HasMoreRewards)
        {
            var next = NextElement();
            var isOpen = true;
            var screen = RewardsUI.OpenUI(
                next.DisplayInfos, next.UIType, () => isOpen = false, next.DungeonEncounterOwner, next.League, next.GuildGiftSender,
                next.Placement);
            if (next.Title is { } title)
                screen?.SetTitle(title);

            // The counters have had it since the first screen, and would fall.
            if (!isFirst)
                RewardsHelper.CountHeldBack();
            isFirst = false;

            // A phase that ends takes the screen away without an answer.
            while (isOpen && screen is { IsLive: true })
                yield return null;

            // As time: on a slow machine so many frames last for so long that the player has gone elsewhere.
            if (HasMoreRewards)
                yield return Wait.RealSeconds(frameDelay / FRAMES_A_SECOND);
        }
    }

    /// <inheritdoc cref="RewardsUI.OpenUI"/>
    /// <param name="Title">Null: that of the type.</param>
    protected readonly record struct SequenceElement(
        IEnumerable<DisplayInfo> DisplayInfos, RewardsUI.Type UIType, DungeonEncounterOwner? DungeonEncounterOwner = null,
        AppearanceComponent? League = null, IAuthUser? GuildGiftSender = null, long Placement = -1,
        LocalizationText? Title = null);
}
