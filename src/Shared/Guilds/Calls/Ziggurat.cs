using Platform.Guilds;

namespace MORV.Shared;

/// <summary>Requests the state of the guild's ziggurat, either as a call or as a poll.</summary>
[Tagged]
public sealed record GetZigguratInfoRequestMessage(string GuildID);

/// <summary>Starts a run.</summary>
public sealed record StartZigguratActivityRequestMessage(string GuildID);

/// <summary>Requests the entry tickets that each stage provides.</summary>
public sealed record CheckForZigguratEntryTicketRefillRequestMessage(string GuildID);

/// <param name="AttackingTeam">The heroes' inventory ids, by position.</param>
public sealed record StartZigguratEncounterRequestMessage(string GuildID, string EncounterGUID, List<string> AttackingTeam);

/// <summary>The response to all ziggurat calls, and to the report of a fight's result.</summary>
public sealed class ZigguratActivityResponseMessage : ProcessEncounterResultsResponseMessage, IRefusable, IHasServerTime
{
    public GuildBaseResponse? GuildError { get; set; }
    public MORVPrivateGuildData? UpdatedPrivateGuildData { get; set; }

    /// <summary>If no run is active, this describes the last one.</summary>
    public CollectedZigguratActivityData? ZigguratActivityData { get; set; }

    /// <summary>The random seed of the fight that can begin now, or -1 if none can.</summary>
    public int Seed { get; set; } = -1;

    /// <summary>
    /// An inactive ziggurat isn't a refusal: the call may have ended the run, and the service discards all changes of a refused call.
    /// </summary>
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

/// <summary>For developers: completes the chosen stages, and ends the run if requested.</summary>
public sealed record CSRZigguratSetStagesCompleteRequestMessage(string GuildID, bool Stage1, bool Stage2, bool Stage3, bool ForceEndEvent);

/// <summary>For developers: changes the buff of the enemies in the second stage.</summary>
public sealed record CSRSetZigguratMetaBuffRequestMessage(string GuildID, int MetaBuffTID);

/// <summary>For developers: sends the messages with the rewards of the run again.</summary>
/// <param name="ConsolationRewards">Whether to send the consolation rewards, too.</param>
public sealed record CSRSendZigguratRewardsRequestMessage(string GuildID, bool ConsolationRewards);
