using Platform.Guilds;
using static MORV.Shared.PlayerDataResponseStatus;

namespace MORV.Service;

/// <summary>Lets members play on their guild's ziggurat.</summary>
[Api(GUILD_API)]
internal sealed class ZigguratCalls(Call call)
{
    private readonly GuildRepository m_repository = GuildSimulation.BringUpToDate(call.Transaction);

    public ZigguratActivityResponseMessage GetZigguratActivityInfo(GetZigguratInfoRequestMessage asked) => Describe(Own(asked.GuildID));

    /// <summary>Starts a run. Only officers can do that, and the guild pays for it.</summary>
    public ZigguratActivityResponseMessage StartZigguratActivity(StartZigguratActivityRequestMessage asked)
    {
        var guild = Own(asked.GuildID);
        Refusal.Unless(guild.FindMember(call.PlayerID) is { Role: not GuildMemberRole.MEMBER }, GuildNotEnoughPermission);
        Refusal.Unless(guild.Ziggurat.Data is { IsActive: false, IsPayoutInProgress: false }, GuildActivityActive);
        var points = guild.Data.ActivityPoints;
        var cost = m_repository.Settings.ZigguratActivityPointsCost;
        Refusal.Unless(points >= cost, InvalidGuildActivtyPointsPurchase);
        call.Changes.Apply(new GuildModification_SubtractActivityPoint(points, points - cost));
        guild.Ziggurat.Begin(call.UtcNow, call.RNG.Next(int.MaxValue));
        return Describe(guild);
    }

    /// <summary>Charges the price, and records the current state of the enemies, because others may attack them meanwhile.</summary>
    public ZigguratActivityResponseMessage StartZigguratEncounter(StartZigguratEncounterRequestMessage asked)
    {
        var guild = Own(asked.GuildID);
        var ziggurat = guild.Ziggurat;
        Refusal.Unless(ziggurat.Data.IsActive, GuildActivityNotActive);
        var encounter = ziggurat.Data.GetEncounterSaveData(asked.EncounterGUID) ?? throw new Refusal(GuildNoSuchEncounter);
        Refusal.Unless(ziggurat.OpenEncounters.Contains(encounter), encounter.IsComplete ? GuildEncounterComplete : GuildNoSuchEncounter);
        var card = encounter.GetTemplate(call.Session.Loader);
        var team = call.Team(card, asked.AttackingTeam, ziggurat.Settings.TID);
        Refusal.IfError(call.Changes.Charge([card?.EntryCost], AccountingHelpers.ENTER_ZIGGURAT_ENCOUNTER));

        if (team is LocalPlayerTeam)
            call.Changes.Apply(new TeamsModifications { NewTeamsByType = new() { [ziggurat.Settings.TID] = team.CombatantIDs } });
        call.Changes.NewCombatSeed();
        var faces = new ZigguratCombatTeam();
        foreach (var (place, hero) in team.Combatants.Index())
            faces.Place(hero is null ? null : CombatTeam.NewRecord(hero.CombatantTID, hero.Progress), place);
        ziggurat.Attack(call.PlayerID, encounter, faces, call.UtcNow);
        call.Database.InsertOrReplace(new ZigguratAttackRow
        {
            PlayerID = call.PlayerID,
            GuildID = guild.ID,
            Seed = call.Session.GetCombatSeed(),
            Encounter = SerializerBridge.ToJson(encounter),
            StartingHealth = SerializerBridge.ToJson(ziggurat.HealthOf(encounter)),
        });
        var answer = Describe(guild);
        answer.Seed = call.Session.GetCombatSeed();
        return answer;
    }

    /// <summary>Refills a member's tickets, once for each stage.</summary>
    public InventoryModifyingResponseMessage CheckForZigguratEntryTicketRefill(CheckForZigguratEntryTicketRefillRequestMessage asked)
    {
        var ziggurat = Own(asked.GuildID).Ziggurat;
        Refusal.Unless(ziggurat.Data.IsActive, GuildActivityNotActive);
        var player = ziggurat.PlayerOf(call.PlayerID);
        var isDue = ziggurat.Stage switch
        {
            1 => !player.CollectedStage1TicketRefill,
            2 => !player.CollectedStage2TicketRefill,
            _ => !player.CollectedStage3TicketRefill,
        };
        if (!isDue)
            return new();
        player.CollectedStage1TicketRefill = true;
        player.CollectedStage2TicketRefill = ziggurat.Stage > 1;
        player.CollectedStage3TicketRefill = ziggurat.Stage > 2;

        var sku = ziggurat.Settings.RefillEntryTicketSKU;
        var ticket = call.Session.ItemFactory.GetCreator<MORVCurrencyCreator>(sku)?.GetTemplate(call.Session.Loader) as RegeneratingCurrencyTemplate;
        var missing = (ticket?.GetCapacity(call.Session) ?? 0) - call.Session.GetBalance(sku);
        if (missing > 0)
            call.Changes.Grant([new(sku, missing)], AccountingHelpers.ENTER_ZIGGURAT_ENCOUNTER);
        return new();
    }

    /// <summary>Describes the run. Between two runs, this is the last one.</summary>
    internal static ZigguratActivityResponseMessage Describe(Guild guild)
    {
        var data = guild.Ziggurat.Data;
        return new()
        {
            Status = data.IsActive ? None : GuildActivityNotActive,
            UpdatedPrivateGuildData = guild.Data,
            ZigguratActivityData = data.m_activityData is null ? null : data,
        };
    }

    /// <summary>Returns the caller's guild, with its ziggurat up to date.</summary>
    private Guild Own(string? guildID)
    {
        var guild = m_repository.Of(call.PlayerID) ?? throw new Refusal(GuildErrorCode.CallerNotInAnyGuild);
        Refusal.Unless(guild.ID == guildID, GuildErrorCode.CallerNotInThisGuild);
        guild.Ziggurat.BringUpTo(call.UtcNow);
        return guild;
    }
}

/// <summary>Requests that the game sends regularly during a run.</summary>
[Polls]
internal sealed class ZigguratPolls(Call call)
{
    public ZigguratActivityResponseMessage GetZigguratActivityInfo(GetZigguratInfoRequestMessage asked) =>
        new ZigguratCalls(call).GetZigguratActivityInfo(asked);
}

/// <summary>Calls for developers.</summary>
[Api(GUILD_API, Developer = true)]
internal sealed class ZigguratConsoleCalls(Call call)
{
    private readonly GuildRepository m_repository = GuildSimulation.BringUpToDate(call.Transaction);

    public ZigguratActivityResponseMessage CSRZigguratSetStagesComplete(CSRZigguratSetStagesCompleteRequestMessage asked)
    {
        var guild = FindWithRun(asked.GuildID);
        foreach (var (index, isComplete) in new[] { asked.Stage1, asked.Stage2, asked.Stage3 }.Index())
        {
            if (isComplete)
                guild.Ziggurat.Complete(index + 1, call.UtcNow);
        }
        if (asked.ForceEndEvent)
            guild.Ziggurat.End(call.UtcNow);
        return Answer(guild);
    }

    public ZigguratActivityResponseMessage CSRDeleteZigguratActivity(StartZigguratActivityRequestMessage asked)
    {
        var guild = Find(asked.GuildID);
        guild.Ziggurat.Delete();
        return Answer(guild);
    }

    public ZigguratActivityResponseMessage CSRSetZigguratMetaBuff(CSRSetZigguratMetaBuffRequestMessage asked)
    {
        Refusal.Unless(call.Session.Loader.LoadAsset<ZigguratMetaBuffTemplate>(asked.MetaBuffTID) is not null, InvalidRequest);
        var guild = FindWithRun(asked.GuildID);
        guild.Ziggurat.Data.m_activityData!.m_stage2MetaBuffTID = asked.MetaBuffTID;
        return Answer(guild);
    }

    public ZigguratActivityResponseMessage CSRSendZigguratRewards(CSRSendZigguratRewardsRequestMessage asked)
    {
        var guild = Find(asked.GuildID);
        ZigguratMailer.SendComplete(call.Transaction, guild, guild.Ziggurat.Settings, call.PlayerID);
        if (asked.ConsolationRewards)
            ZigguratMailer.SendConsolation(call.Transaction, guild, guild.Ziggurat.Settings);
        return Answer(guild);
    }

    /// <summary>Reports success even if no run is active any more, because that may be what the developer wanted.</summary>
    private static ZigguratActivityResponseMessage Answer(Guild guild)
    {
        var answer = ZigguratCalls.Describe(guild);
        answer.Status = None;
        return answer;
    }

    private Guild FindWithRun(string guildID)
    {
        var guild = Find(guildID);
        Refusal.Unless(guild.Ziggurat.Data.m_activityData is not null, GuildActivityNotActive);
        return guild;
    }

    private Guild Find(string guildID) => m_repository.Find(guildID) ?? throw new Refusal(GuildErrorCode.UnknownGuild);
}
