using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>A fight on the guild's ziggurat is begun by the guild's service, and leads back to the guild.</summary>
internal sealed class ZigguratEncounterOwnerOnScreen(ZigguratEncounterOwner it) : EncounterOwnerOnScreen<ZigguratEncounterOwner>(it)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK_STAIR";

    public override int GetCharacterSelectUITID() => MORVUISettings.Instance.m_zigguratCharacterSelectionUITID;

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        if (It.Encounter?.GetTemplate(Session.Loader) is not { } template)
        {
            responseHandler(initInfo, GuildNoSuchEncounter);
            return;
        }
        if (!Session.CanSpendAmount(template.EntryCost))
        {
            responseHandler(initInfo, CantAfford);
            return;
        }
        var team = initInfo.PlayerTeam?.CombatantIDs ?? [];
        MORVGuildManager.Instance.StartZigguratEncounter(It.Encounter.m_encounterGUID, team, answer =>
        {
            if (answer is { Status: GuildError, GuildError: { } error })
            {
                if (Session.GuildSettings.GetErrorMessage(error.ErrorCode) is { } message)
                    MessageBox.OK(message);
            }
            else if (answer is not null)
            {
                // Also when others were quicker: the next enemy meets the same heroes.
                Session.SetTeamByType(Session.ZigguratSettings.TID, team);

                // Others may have hurt the enemies, or made them stronger, while the team was chosen.
                initInfo.RefreshZigguratFight(Session);

                // Or they have beaten them: then the stage looks different by now.
                if (answer.Status != None)
                    MORVGuildManager.Instance.ForceZigguratPoll();
            }
            responseHandler(initInfo, answer?.Status ?? ServerResponseNull);
        });
    }

    public override void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status)
    {
        if (status == None && GameManager.Instance.CurrentGamePhase is CombatPhase battle)
            battle.RestartCombatWithInitInfo(initInfo);
        else
            base.OnEnterEncounterResult(initInfo, status);
    }

    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.m_zigguratCombatExitPrompt;

    /// <summary>
    /// All members' blows count together, and the last was struck in this battle or during it. If not, what the enemies have lost is missing
    /// from them in the next.
    /// </summary>
    public override BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin)
    {
        if (isWin || It.Encounter is not { m_encounterGUID: var guid } encounter)
            return null;
        var guild = Session.Identity.ZigguratActivityData;
        if (guild?.GetEncounterSaveData(guid) is { IsComplete: true })
            return new(BattleHeading.WellStruck, "BATTLE_VERDICT_DEFEAT_ENOUGH") { IsGoalReached = true };
        if (battle?.EnemyTeamHealthPerc.Values.Any(lost => lost > 0) != true)
            return null;

        // Of the enemy whom that fight was about.
        var position = ZigguratHelper.GetHighlightedCharacterPosition(Session, encounter);
        return new(BattleHeading.NotYetWon, "BATTLE_VERDICT_DEFEAT_WOUNDS", MadlibBlock
            .With("AMT", DisplayNumbers.HealthPercent(guild?.GetCurrentHealthPercentage(guid, position, []) ?? 1))
            .AddArg("NAME", battle.GetCombatantAtPosition(CombatTeamID.Enemy, position)?.Template?.GetAvatarDisplayName()));
    }

    public override GamePhase GetReturnPhase() =>
        new HomePhase(new HomePhaseDestinationInfo(HomePhase.Destination.GuildsLandingMap, Session.ZigguratSettings.TID));
}
