namespace MORV.Client;

/// <summary>Shows several sets of rewards, each when the player has closed the last.</summary>
/// <param name="frameDelay">From one to the next.</param>
public abstract class RewardsUISequence(int frameDelay)
{
    protected abstract bool HasMoreRewards { get; }

    public Routine? Start() => Runnable.Run(RunSequenceCR(), nameof(RewardsUISequence));

    /// <summary>Called once for each; an empty one is passed over.</summary>
    protected abstract SequenceElement NextElement();

    private IEnumerator RunSequenceCR()
    {
        // In the pause between two screens the player would leave the hub.
        using var hold = BlockHomeUIPopUps.Hold();
        while (HasMoreRewards)
        {
            var next = NextElement();
            var isOpen = true;
            var screen = RewardsUI.OpenUI(
                next.DisplayInfos, next.UIType, () => isOpen = false, next.DungeonEncounterOwner, next.League, next.GuildGiftSender,
                next.Placement);

            // A phase that ends takes the screen away without an answer.
            while (isOpen && screen is { IsLive: true })
                yield return null;
            for (var frame = 0; frame < frameDelay && HasMoreRewards; frame++)
                yield return null;
        }
    }

    /// <inheritdoc cref="RewardsUI.OpenUI"/>
    protected readonly record struct SequenceElement(
        IEnumerable<DisplayInfo> DisplayInfos, RewardsUI.Type UIType, DungeonEncounterOwner? DungeonEncounterOwner = null,
        AppearanceComponent? League = null, IAuthUser? GuildGiftSender = null, long Placement = -1);
}
