namespace Platform.Guilds
{
    /// <summary>For developers: sets when a guild's events take place.</summary>
    /// <param name="m_csrGuildEventStartDate">In Unix seconds.</param>
    public sealed record CSRSetGuildEventParametersRequest(
        string m_guildID, long m_csrGuildEventStartDate, int m_csrGuildEventStartIntervalHours, int m_csrGuildEventDurationHours);

    /// <summary>For developers: adds or removes an avatar that only some players can choose.</summary>
    public sealed record CSRAddRemovePremiumAvatarRequest(string m_avatar);

    /// <summary>For developers: shifts the service's clock.</summary>
    public sealed record CSRSetServerTimeOffsetRequest(TimeSpan m_offset);
}

namespace MORV.Shared
{
    using Platform.Guilds;

    /// <summary>For developers: sets or increases one of a guild's amounts. The name of the call determines which.</summary>
    public sealed record CSRModifyGuildProgressRequest(string GuildID, int Amount);

    public sealed class CSRModifyGuildProgressResponse : IResponseMessage, IRefusable, IHasServerTime
    {
        public GuildModifications? GuildMods { get; set; }
        public GuildBaseResponse? GuildError { get; set; }

        Enum? IRefusable.RefusedWith => ((IRefusable?)GuildError)?.RefusedWith;

        long IHasServerTime.ServerTime { get => GuildError?.ServerTime ?? 0; set => GuildError?.ServerTime = value; }

        void IRefusable.Refuse(Enum code) => GuildError = new(GuildBaseResponse.CodeFor(code), 0);
    }

    /// <summary>Allows the player to join a guild at once.</summary>
    public sealed class CSRClearGuildJoinTimerResponse : InventoryModifyingResponseMessage
    {
        public MORVPublicPlayerData? UpdatedPublicInfo { get; set; }
    }
}
