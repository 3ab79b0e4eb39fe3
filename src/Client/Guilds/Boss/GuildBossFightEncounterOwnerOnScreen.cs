namespace MORV.Client;

/// <summary>A fight against the guild's boss costs a key; practising is free.</summary>
internal sealed class GuildBossFightEncounterOwnerOnScreen(GuildBossFightEncounterOwner it) : EncounterOwnerOnScreen<GuildBossFightEncounterOwner>(it)
{
    public override bool CanBeWon => false;

    public override LocalizationText ReturnButtonText => "BATTLE_BACK_GUILD";

    private static CurrencyAmount? Cost => Session.GuildSettings.m_guildBossCost;

    private bool IsThere => Session.Loader.LoadAsset<GuildBossFightEncounterTemplate>(It.EncounterTID) is not null;

    public override int GetCharacterSelectUITID() => MORVUISettings.Instance.m_guildBossCharacterSelectionUITID;

    public override bool CanFightCombat(CombatPhaseInitInfo initInfo)
    {
        if (!base.CanFightCombat(initInfo))
            return false;
        if (Session.CanSpendAmount(Cost))
            return true;
        NotEnoughCurrencyUI.OpenUI(Cost, 1, null);
        return false;
    }

    /// <summary>Also asked to know whether the button is there, so it says nothing.</summary>
    public override bool CanPracticeCombat(CombatPhaseInitInfo initInfo) => It.HasValidTeam(initInfo);

    public override void EnterEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        // Practising may have been tried before, and refused.
        initInfo.IsPractice = false;
        if (IsThere && !Session.CanSpendAmount(Cost))
            responseHandler(initInfo, PlayerDataResponseStatus.CantAfford);
        else
            Enter(initInfo, responseHandler);
    }

    public override void PracticeEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        initInfo.IsPractice = true;
        Enter(initInfo, responseHandler);
    }

    public override void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status)
    {
        if (status != PlayerDataResponseStatus.None)
            return;
        It.ReadHighScore(Session);
        if (GameManager.Instance.CurrentGamePhase is CombatPhase battle)
            battle.RestartCombatWithInitInfo(initInfo);
        else
            base.OnEnterEncounterResult(initInfo, status);
    }

    /// <summary>Who leaves early is paid for what has hit her: nothing is lost.</summary>
    public override LocalizationText GetExitPrompt(LocSettings texts) =>
        Session.IsPracticeCombat ? texts.m_guildBossPracticeExitPrompt : texts.m_guildBossCombatExitPrompt;

    public override BattleVerdict GetVerdict(CombatInstance? battle, bool isWin) => new(
        BattleHeading.WellStruck,
        battle is not null && (battle.EndState == CombatEndState.PlayerQuit || !CombatHelpers.IsTeamAlive(battle, CombatTeamID.Player))
            ? "BATTLE_VERDICT_SOW_STANDS"
            : "BATTLE_VERDICT_SOW");

    public override GamePhase GetReturnPhase() => new HomePhase(new(HomePhase.Destination.GuildsLandingMap));

    /// <summary>Also if nobody answers: then with what is known.</summary>
    public override void OpenLeaderboard() => MORVGuildManager.Instance.GetGuildBossFightInfo(
        _ => GuildBossFightLeaderboardUI.OpenUI(It.EncounterTID, MORVGuildManager.Instance.GuildBossFightData));

    private void Enter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        if (IsThere)
            MORVGuildManager.Instance.EnterGuildBossFight(initInfo, responseHandler);
        else
            responseHandler(initInfo, PlayerDataResponseStatus.InvalidGuildBossFight);
    }
}
