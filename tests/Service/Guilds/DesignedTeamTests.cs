using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Tests;

/// <summary>A guild whose boss and ziggurat are fought by a team that a designer has set up.</summary>
public sealed class DesignedTeamTests : IDisposable
{
    private readonly ServiceRig m_rig = new(content: new(TestContent.Library.Index, template =>
    {
        if (template is GuildBossFightEncounterTemplate or ZigguratEncounterTemplate)
            ((EncounterCardTemplate)template).m_combatOverrideSettings = TestContent.Id("states/a-week-in");
    }));

    private readonly GuildWire m_anna;

    public DesignedTeamTests()
    {
        m_anna = new(m_rig);
        m_anna.Create();
    }

    private GameSession Session => m_anna.Player.Session;

    public void Dispose() => m_rig.Dispose();

    [Fact]
    public void It_fights_the_guild_boss()
    {
        var sow = TestContent.Id("encounters/guild/the-sow-of-savings");
        var setUp = CombatPhaseInitInfo.CreateGuildBossFightInitInfo(
            Session, Session.Loader.Require<GuildBossFightEncounterTemplate>(sow), m_anna.Player.Team);

        Assert.Equal(None, m_anna.Player.Ask<GuildBossFightResponseMessage>(
            GUILD_API, "EnterGuildBossFight", new EnterGuildBossFightRequestMessage(sow, setUp.PlayerTeam!.CombatantIDs, "", false)).Status);

        FightAndReport(setUp, sow);
    }

    [Fact]
    public void It_fights_on_the_ziggurat()
    {
        m_rig.Arrange(m_anna.Player, call =>
        {
            call.Transaction.Guilds.Of(m_anna.ID)!.Data.m_activityPoints = 150;
            call.Changes.Give(call.Session.ZigguratSettings.RefillEntryTicketSKU, 1);
        });
        var run = Ask("StartZigguratActivity", new StartZigguratActivityRequestMessage(m_anna.GuildID));
        var enemy = run.ZigguratActivityData!.Stage1Encounters![0];
        Session.Identity.ZigguratActivityData = run.ZigguratActivityData;
        var setUp = CombatPhaseInitInfo.CreateZigguratFightInitInfo(Session, enemy, m_anna.Player.Team);

        Ask("StartZigguratEncounter", new StartZigguratEncounterRequestMessage(
            m_anna.GuildID, enemy.m_encounterGUID, setUp.PlayerTeam!.CombatantIDs));

        FightAndReport(setUp, Session.ZigguratSettings.TID);
    }

    private ZigguratActivityResponseMessage Ask(string method, object request)
    {
        var answer = m_anna.Player.Ask<ZigguratActivityResponseMessage>(GUILD_API, method, request);
        Assert.Equal(None, answer.Status);
        return answer;
    }

    /// <summary>Also checks that the player's own team isn't replaced.</summary>
    private void FightAndReport(CombatPhaseInitInfo setUp, int teamTypeTID)
    {
        Assert.Equal(TestContent.Id("heroes/oswin-nightletter"), setUp.PlayerTeam!.Combatants[1]!.CombatantTID);
        Assert.Equal(Session.BoardTeam, Session.GetTeamByType(teamTypeTID));
        m_anna.Player.AssertInStep();

        Assert.Equal(None, m_anna.Player.Ask<ProcessEncounterResultsResponseMessage>(
            PLAYER_DATA_SERVICE, "ProcessEncounterResults", m_anna.Player.Fight(setUp)).Status);
        m_anna.Player.AssertInStep();
    }
}
