namespace MORV.Client;

/// <summary>How the service has settled a battle.</summary>
/// <param name="ValidationPassed">Its replay went as reported.</param>
/// <param name="TalentModifications">Null: it has changed no hero's talents.</param>
public sealed record EncounterOutcome(
    EncounterResultType Result, IReadOnlyList<DisplayInfo> Rewards, bool ValidationPassed,
    IReadOnlyList<TalentModification>? TalentModifications = null);

public sealed partial class PlayerDataManager
{
    /// <summary>Game modes whose answer to a battle holds more than rewards read it here, after it has been applied.</summary>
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
        answer.GetSourcedDisplayInfos(Session, rewards, null, mod =>
            mod.Source is AccountingHelpers.COMBAT_REWARD or AccountingHelpers.COMBAT_AD_REWARD or AccountingHelpers.AUTO_COMBAT_AD_REWARD);
        RewardsHelper.AddUp(rewards);
        answer.PvPMods?.GetDisplayInfos(Session, rewards);
        (answer as TournamentProcessEncounterResultsResponse)?.GetTrophyDisplayInfos(Session, rewards);
        if (answer.BoardMods is { ActualTotalStashXPChange: > 0 and var stashXP })
        {
            var creator = Session.ItemFactory.GetCreator<ItemCreator>(AccountingHelpers.STASH_XP_CURRENCY);
            rewards.AddRange(creator?.CreateDisplayInfo(Session, stashXP) ?? []);
        }
        return rewards;
    }
}
