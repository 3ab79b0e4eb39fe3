namespace MORV.Client;

/// <summary>A fight against the guild boss. It costs a key, but practising is free.</summary>
internal sealed class GuildBossFightEncounterOwnerOnScreen(GuildBossFightEncounterOwner rule)
    : EncounterOwnerOnScreen<GuildBossFightEncounterOwner>(rule)
{
    public override bool HasOdds => false;

    public override LocalizationText ReturnButtonText => "BATTLE_BACK_GUILD";

    private static CurrencyAmount? Cost => Session.GuildSettings.GuildBossFightCost;

    private bool IsThere => Session.Loader.LoadAsset<GuildBossFightEncounterTemplate>(Rule.EncounterTID) is not null;

    public override int GetCharacterSelectUITID() => MORVUISettings.Instance.GuildBossCharacterSelectionUITID;

    public override bool CanFightCombat(CombatPhaseInitInfo initInfo)
    {
        if (!base.CanFightCombat(initInfo))
            return false;
        if (Session.CanSpendAmount(Cost))
            return true;
        NotEnoughCurrencyUI.OpenUI(Cost);
        return false;
    }

    /// <summary>Also used to decide whether to show the button, so it doesn't display any message.</summary>
    public override bool CanPracticeCombat(CombatPhaseInitInfo initInfo) => Rule.HasValidTeam(initInfo);

    public override void EnterEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        // An earlier attempt to practise may have been refused.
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
        Rule.ReadHighScore(Session);
        if (GameManager.Instance.CurrentGamePhase is CombatPhase battle)
            battle.RestartCombatWithInitInfo(initInfo);
        else
            base.OnEnterEncounterResult(initInfo, status);
    }

    /// <summary>Players who leave early are still rewarded for the damage they have done, so the prompt doesn't warn of any loss.</summary>
    public override LocalizationText GetExitPrompt(LocSettings texts) =>
        Session.IsPracticeCombat ? texts.GuildBossPracticeExitPrompt : texts.GuildBossCombatExitPrompt;

    public override bool HasWon(CombatInstance battle) =>
        base.HasWon(battle) || GuildBossFightEncounterOwner.IsVictory(Rule.CreateScores(battle));

    public override BattleVerdict GetVerdict(CombatInstance? battle, bool isWin) => new(isWin ? "BATTLE_VERDICT_SOW" : "BATTLE_VERDICT_SOW_STANDS");

    public override GamePhase GetReturnPhase() => new HomePhase(new(HomePhase.Destination.GuildsLandingMap));

    /// <summary>Opens the leaderboard even if the service doesn't answer, with what is already known.</summary>
    public override void OpenLeaderboard() => MORVGuildManager.Instance.GetGuildBossFightInfo(
        _ => GuildBossFightLeaderboardUI.OpenUI(Rule.EncounterTID, MORVGuildManager.Instance.GuildBossFightData));

    private void Enter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        if (IsThere)
            MORVGuildManager.Instance.EnterGuildBossFight(initInfo, responseHandler);
        else
            responseHandler(initInfo, PlayerDataResponseStatus.InvalidGuildBossFight);
    }
}
