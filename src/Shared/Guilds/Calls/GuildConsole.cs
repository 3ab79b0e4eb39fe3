namespace Platform.Guilds
{
    /// <summary>For developers: when a guild's events take place.</summary>
    /// <param name="m_csrGuildEventStartDate">In Unix seconds.</param>
    public sealed record CSRSetGuildEventParametersRequest(
        string m_guildID, long m_csrGuildEventStartDate, int m_csrGuildEventStartIntervalHours, int m_csrGuildEventDurationHours);

    /// <summary>For developers: a picture that only some players may choose.</summary>
    public sealed record CSRAddRemovePremiumAvatarRequest(string m_avatar);

    /// <summary>For developers: moves the service's clock.</summary>
    public sealed record CSRSetServerTimeOffsetRequest(TimeSpan m_offset);
}

namespace MORV.Shared
{
    using Platform.Guilds;

    /// <summary>For developers: sets or raises one of a guild's amounts, whichever the call names.</summary>
    public sealed record CSRModifyGuildProgressRequest(string GuildID, int Amount);

    public sealed class CSRModifyGuildProgressResponse : IResponseMessage, IRefusable, IHasServerTime
    {
        public GuildModifications? GuildMods { get; set; }
        public GuildBaseResponse? GuildError { get; set; } = new();

        Enum? IRefusable.RefusedWith => ((IRefusable?)GuildError)?.RefusedWith;

        long IHasServerTime.ServerTime { get => GuildError?.ServerTime ?? 0; set => GuildError?.ServerTime = value; }

        void IRefusable.Refuse(Enum code) => GuildError = new(GuildBaseResponse.CodeFor(code), 0);
    }

    /// <summary>The player may join a guild at once.</summary>
    public sealed class CSRClearGuildJoinTimerResponse : InventoryModifyingResponseMessage
    {
        public MORVPublicPlayerData? UpdatedPublicInfo { get; set; }
    }
}
