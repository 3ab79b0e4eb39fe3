namespace MORV.Client;

/// <summary>A league fight. It is started by the league's service, and leads back to the league.</summary>
internal sealed class PvPEncounterOwnerOnScreen(PvPEncounterOwner rule) : EncounterOwnerOnScreen<PvPEncounterOwner>(rule)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK_LEAGUE";

    public override bool CanFightCombat(CombatPhaseInitInfo initInfo)
    {
        if (!base.CanFightCombat(initInfo))
            return false;
        if (PvPManager.Instance.IsSeasonUpdateInProgress)
        {
            PvPManager.ShowErrorMessage(PvPErrorCode.SeasonUpdateInProgress, ClosePreviousScreens);
            return false;
        }
        if (Session.CanSpendAmount(Session.PvPSettings.EntryCost))
            return true;
        NotEnoughCurrencyUI.OpenUI(Session.PvPSettings.EntryCost);
        return false;
    }

    /// <summary>Starts the fight. Errors are shown by the <see cref="PvPManager"/>.</summary>
    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PvPManager.Instance.AttackPvPOpponent(initInfo, () => responseHandler(initInfo, PlayerDataResponseStatus.None));

    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.PvPCombatExitPrompt;

    public override GamePhase GetReturnPhase() => new HomePhase(Session.EnablePvP ? new(HomePhase.Destination.PvP) : null);

    private static void ClosePreviousScreens()
    {
        UIManager.CloseUI(UIManager.Instance.GetUI<CharacterSelectionUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<PvPUI>());
    }
}
