using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Asks for the state of the guild's ziggurat, as a call and as a poll.</summary>
[Tagged]
public sealed record GetZigguratInfoRequestMessage(string GuildID);

/// <summary>Begins a run.</summary>
public sealed record StartZigguratActivityRequestMessage(string GuildID);

/// <summary>Asks for the tickets that come with each stage.</summary>
public sealed record CheckForZigguratEntryTicketRefillRequestMessage(string GuildID);

/// <param name="AttackingTeam">Inventory ids, place by place.</param>
public sealed record StartZigguratEncounterRequestMessage(string GuildID, string EncounterGUID, List<string> AttackingTeam);

/// <summary>The answer to all calls about the ziggurat, and to the report of a fight on it.</summary>
public sealed class ZigguratActivityResponseMessage : ProcessEncounterResultsResponseMessage, IRefusable, IHasServerTime
{
    public GuildBaseResponse? GuildError { get; set; }
    public MORVPrivateGuildData? UpdatedPrivateGuildData { get; set; }

    /// <summary>Also without an active run: then it is the last one.</summary>
    public CollectedZigguratActivityData? ZigguratActivityData { get; set; }

    /// <summary>Of the fight that may begin now; -1: none does.</summary>
    public int Seed { get; set; } = -1;

    /// <summary>That nobody climbs just now is no failure: what has ended since must be kept.</summary>
    Enum? IRefusable.RefusedWith => GuildError is { ErrorCode: not GuildErrorCode.None } error ? error.ErrorCode
        : Status.IsRefusal() && Status != PlayerDataResponseStatus.GuildActivityNotActive ? Status
        : null;

    long IHasServerTime.ServerTime { get => GuildError?.ServerTime ?? 0; set => GuildError?.ServerTime = value; }

    void IRefusable.Refuse(Enum code)
    {
        Status = code as PlayerDataResponseStatus? ?? PlayerDataResponseStatus.GuildError;
        if (code is GuildErrorCode guildError)
            GuildError = new(guildError, 0);
    }
}

/// <summary>For developers: completes the stages that are true, and ends the run.</summary>
public sealed record CSRZigguratSetStagesCompleteRequestMessage(string GuildID, bool Stage1, bool Stage2, bool Stage3, bool ForceEndEvent);

/// <summary>For developers: what the enemies of the second stage have in common from now on.</summary>
public sealed record CSRSetZigguratMetaBuffRequestMessage(string GuildID, int MetaBuffTID);

/// <summary>For developers: sends the run's letters again.</summary>
public sealed record CSRSendZigguratRewardsRequestMessage(string GuildID, bool ConsolationRewards);
