namespace MORV.Client;

/// <summary>The service's answer after a battle.</summary>
/// <param name="ValidationPassed">Whether the service has replayed the battle with the reported result.</param>
/// <param name="TalentModifications">Null if no hero's talents have changed.</param>
public sealed record EncounterOutcome(
    EncounterResultType Result, IReadOnlyList<DisplayInfo> Rewards, bool ValidationPassed,
    IReadOnlyList<TalentModification>? TalentModifications = null);

public sealed partial class PlayerDataManager
{
    /// <summary>Raised after an answer was applied, for game modes whose answers contain more than rewards.</summary>
    public event Action<ProcessEncounterResultsResponseMessage>? OnAdditionalEncounterProcessor;

    /// <param name="summary">Null for a battle that wasn't fought.</param>
    /// <param name="onFailure">Called after the error handler.</param>
    public void ProcessEncounterResults(
        int encounterTID, EncounterResultType result, EncounterOwner owner, CombatSummary? summary, Action<EncounterOutcome> onSuccess,
        NetworkErrorHandler errorHandler, Action? onFailure = null)
    {
        errorHandler.AddCancelOnlyErrorCodes(PlayerDataResponseStatus.EncounterInvalid_DataMismatch);
        var report = new ProcessEncounterResultsRequestMessage
        {
            EncounterTID = encounterTID, Result = result, Owner = owner, Summary = summary,
        };
        RequestAndApply<ProcessEncounterResultsResponseMessage>(
            PLAYER_DATA_SERVICE, nameof(ProcessEncounterResults), report, errorHandler, answer =>
        {
            OnAdditionalEncounterProcessor?.Invoke(answer);
            onSuccess(new EncounterOutcome(answer.Result, GetCombatRewards(answer), answer.Status == PlayerDataResponseStatus.None,
                answer.CombatantMods?.TalentModifications));
        }, _ => onFailure?.Invoke());
    }

    private static List<DisplayInfo> GetCombatRewards(InventoryModifyingResponseMessage answer)
    {
        List<DisplayInfo> rewards = [];
        answer.GetDisplayInfos(Session, rewards, null, mod =>
            mod.Source is AccountingHelpers.COMBAT_REWARD or AccountingHelpers.COMBAT_AD_REWARD or AccountingHelpers.AUTO_COMBAT_AD_REWARD);
        if (answer.BoardMods is { ActualTotalStashXPChange: > 0 and var stashXP })
        {
            var creator = Session.ItemFactory.GetCreator<ItemCreator>(AccountingHelpers.STASH_XP_CURRENCY);
            rewards.AddRange(creator?.CreateDisplayInfo(Session, stashXP) ?? []);
        }
        return rewards;
    }
}
