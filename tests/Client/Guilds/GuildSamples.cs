using Platform.Guilds;

namespace MORV.Tests;

/// <summary>A player who belongs to one of the inhabitants' guilds, or to none.</summary>
public static class GuildSamples
{
    /// <summary>Enters the hub in the evening.</summary>
    /// <param name="role">The player's role in the guild, or null for no guild.</param>
    public static void EnterAs(this GameRig game, GuildMemberRole? role)
    {
        game.Advance(TimeSpan.FromHours((44.5 - game.Service.Clock.UtcNow.TimeOfDay.TotalHours) % 24));
        game.Arrange(call =>
        {
            call.Session.FinishBoard("the-kiln-hills");
            call.Changes.Give(AccountingHelpers.GOLD_CURRENCY, 20_000);
            if (role is not { } wanted)
                return;
            var guilds = GuildSimulation.BringUpToDate(call.Transaction);
            var guild = guilds.All.Find(guild => guild.Row.Name == "Friends of Gerald")!;
            new GuildRules(call.Transaction, call.UtcNow).Enter(guild, call.PlayerID, wanted);
            guild.Data.m_activityPoints = call.Session.GuildSettings.ZigguratActivityPointsCost;
        });
        game.Enter(new HomePhase());
        game.RunUntil(() => (GuildManager.Instance.LocalGuildInfo is not null) == (role is not null));
        game.Rest();
    }
}
