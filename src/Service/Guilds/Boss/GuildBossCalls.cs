using Platform.Guilds;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Shows the guild's boss, and lets players fight it. The guild is always that of the logged-in player.</summary>
[Api(GUILD_API)]
internal sealed class GuildBossCalls(Call call)
{
    public GuildBossFightResponseMessage GetGuildBossFightInfo(GuildBossFightRequestMessage asked) =>
        new() { GuildBossFightData = Visit(asked.GuildID).Boss.Describe() };

    public GuildBossFightResponseMessage EnterGuildBossFight(EnterGuildBossFightRequestMessage asked)
    {
        var (guild, boss) = Visit(asked.GuildID);
        var settings = call.Session.GuildSettings;
        Refusal.Unless(settings.GuildBossEncounters.Contains(asked.EncounterTID), InvalidGuildBossFight);
        var team = call.Team(call.Session.Loader.LoadAsset<EncounterCardTemplate>(asked.EncounterTID), asked.Team, asked.EncounterTID);
        if (!asked.IsPractice)
        {
            Refusal.IfError(call.Changes.Charge([settings.GuildBossFightCost], AccountingHelpers.ENTER_GUILD_BOSS_FIGHT));
            call.Changes.Events.PostEvent(new GameModeEnteredData(GameModeEnteredProgressCounter.GUILD_BOSS_FIGHT));
        }

        call.Changes.Apply(new TeamsModifications
        {
            NewTeamsByType = team is LocalPlayerTeam ? new() { [asked.EncounterTID] = team.CombatantIDs } : null,
            IsPracticeCombatMod = new(true, asked.IsPractice),
        });
        call.Changes.NewCombatSeed();
        var seed = call.Session.GetCombatSeed();
        call.Database.InsertOrReplace(new GuildBossFightRow
        {
            PlayerID = call.PlayerID, GuildID = guild.ID, Week = boss.Week, EncounterTID = asked.EncounterTID, Seed = seed,
            IsPractice = asked.IsPractice,
        });
        return new() { GuildBossFightData = boss.Describe(), Seed = seed };
    }

    private (Guild Guild, GuildBoss Boss) Visit(string? guildID)
    {
        var guild = GuildSimulation.BringUpToDate(call.Transaction).Of(call.PlayerID) ?? throw new Refusal(GuildErrorCode.CallerNotInAnyGuild);
        Refusal.Unless(string.IsNullOrEmpty(guildID) || guildID == guild.ID, GuildErrorCode.CallerNotInThisGuild);
        return (guild, new(call.Transaction, guild));
    }
}

/// <summary>For developers: controls the week of any guild's boss.</summary>
[Api(GUILD_API, Developer = true)]
internal sealed class GuildBossConsoleCalls(Call call)
{
    public GuildBaseResponse CSRForceCompleteGuildBossFightPeriod(GuildBossFightRequestMessage asked)
    {
        Find(asked.GuildID).EndWeekNow();
        return new();
    }

    public GuildBaseResponse CSRGuildBossFightClearAllScores(GuildBossFightRequestMessage asked)
    {
        Find(asked.GuildID).ClearScores();
        return new();
    }

    private GuildBoss Find(string guildID) =>
        new(call.Transaction, GuildSimulation.BringUpToDate(call.Transaction).Find(guildID) ?? throw new Refusal(GuildErrorCode.UnknownGuild));
}
