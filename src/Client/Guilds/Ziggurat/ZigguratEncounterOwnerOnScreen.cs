using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>A fight on the guild's ziggurat. The guild's service starts it, and the player returns to the guild afterwards.</summary>
internal sealed class ZigguratEncounterOwnerOnScreen(ZigguratEncounterOwner rule) : EncounterOwnerOnScreen<ZigguratEncounterOwner>(rule)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK_STAIR";

    public override int GetCharacterSelectUITID() => MORVUISettings.Instance.ZigguratCharacterSelectionUITID;

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler)
    {
        if (Rule.Encounter?.GetTemplate(Session.Loader) is not { } template)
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
        MORVGuildManager.Instance.StartZigguratEncounter(Rule.Encounter.m_encounterGUID, team, answer =>
        {
            if (answer is { Status: GuildError, GuildError: { } error })
            {
                if (Session.GuildSettings.GetErrorMessage(error.ErrorCode) is { } message)
                    MessageBox.OK(message);
            }
            else if (answer is not null)
            {
                // Store the team even if other members have already beaten the enemies, because the next fight will probably use the same heroes.
                if (initInfo.PlayerTeam is LocalPlayerTeam)
                    Session.SetTeamByType(Session.ZigguratSettings.TID, team);

                // Other members may have hurt the enemies, or made them stronger, while the player was choosing a team.
                initInfo.RefreshZigguratFight(Session);

                // If the others have beaten the enemies, the stage has changed.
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

    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.ZigguratCombatExitPrompt;

    /// <summary>Beating the main enemy is enough.</summary>
    public override bool HasWon(CombatInstance battle) => base.HasWon(battle)
        || CombatHelpers.IsTeamAlive(battle, CombatTeamID.Player) && ZigguratHelper.GetHighlightedCharacter(battle) is { IsAlive: false };

    /// <summary>
    /// The damage of all members adds up. The guild may therefore have won although this battle was lost, if the last blow fell in it or at
    /// the same time. Otherwise the enemies keep the damage until the next battle.
    /// </summary>
    public override BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin)
    {
        if (isWin || Rule.Encounter is not { m_encounterGUID: var guid } encounter)
            return null;
        var guild = Session.Identity.ZigguratActivityData;
        if (guild?.GetEncounterSaveData(guid) is { IsComplete: true })
            return new("BATTLE_VERDICT_DEFEAT_ENOUGH") { IsGoalReached = true };
        if (battle?.EnemyTeamHealthPerc.Values.Any(lost => lost > 0) != true)
            return null;

        // The main enemy of the encounter.
        var position = ZigguratHelper.GetHighlightedCharacterPosition(Session, encounter);
        return new("BATTLE_VERDICT_DEFEAT_WOUNDS", MadlibBlock
            .With("AMT", DisplayNumbers.HealthPercent(guild?.GetCurrentHealthPercentage(guid, position, []) ?? 1))
            .AddArg("NAME", battle.GetCombatantAtPosition(CombatTeamID.Enemy, position)?.Template?.GetAvatarDisplayName()));
    }

    public override GamePhase GetReturnPhase() =>
        new HomePhase(new HomePhaseDestinationInfo(HomePhase.Destination.GuildsLandingMap, Session.ZigguratSettings.TID));
}
