using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Client;

/// <summary>A fight on the guild's ziggurat is begun by the guild's service, and leads back to the guild.</summary>
internal sealed class ZigguratEncounterOwnerOnScreen(ZigguratEncounterOwner it) : EncounterOwnerOnScreen<ZigguratEncounterOwner>(it)
{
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

    public override GamePhase GetReturnPhase() =>
        new HomePhase(new HomePhaseDestinationInfo(HomePhase.Destination.GuildsLandingMap, Session.ZigguratSettings.TID));
}
