namespace MORV.Client;

/// <summary>A fight in the league is begun by the league's service, and leads back to the league.</summary>
internal sealed class PvPEncounterOwnerOnScreen(PvPEncounterOwner it) : EncounterOwnerOnScreen<PvPEncounterOwner>(it)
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
        if (Session.CanSpendAmount(Session.PvPSettings.m_entryCost))
            return true;
        NotEnoughCurrencyUI.OpenUI(Session.PvPSettings.m_entryCost, 1, null);
        return false;
    }

    /// <summary>What goes wrong, the manager tells the player.</summary>
    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        PvPManager.Instance.AttackPvPOpponent(initInfo, () => responseHandler(initInfo, PlayerDataResponseStatus.None));

    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.m_pvpCombatExitPrompt;

    public override GamePhase GetReturnPhase() => new HomePhase(Session.EnablePvP ? new(HomePhase.Destination.PvP) : null);

    private static void ClosePreviousScreens()
    {
        UIManager.CloseUI(UIManager.Instance.GetUI<CharacterSelectionUI>());
        UIManager.CloseUI(UIManager.Instance.GetUI<PvPUI>());
    }
}
