using static Platform.Guilds.GuildErrorCode;

namespace Platform.Guilds;

/// <summary>Converts the status of a platform service into a guild error code.</summary>
public static class GuildErrorHelper
{
    public static GuildErrorCode GetGuildErrorCode(int status, string? statusMessage) => status switch
    {
        104 or 2501 => InvalidGuildName,
        106 => WhatIsTooLong(statusMessage ?? ""),
        201 => InvalidDataSentToDRELK,
        202 => UnknownGuild,
        222 => SystemDisabled,
        1025 => ModerationSystemDown,
        2500 => NameTaken,
        2502 => InvalidGuildDescription,
        2503 => InvalidGuildMotD,
        2504 => UnknownBannerImage,
        2505 => NoNewMembers,
        2506 => CreateAlreadyInGuild,
        2507 => PublicDataVersionMismatch,
        2508 => GuildDisabled,
        2510 or 2511 => PlayerBanned,
        2512 => GuildFull,
        2514 => Griefing,
        2516 => OfficerRequired,
        2517 => PrivateDataVersionMismatch,
        2519 => AlreadyInGuild,
        _ => Unknown,
    };

    /// <param name="serverTime">In Unix milliseconds.</param>
    [PublicAPI]
    public static GuildBaseResponse GetGuildResponse(int status, string? statusMessage, long serverTime)
    {
        var response = new GuildBaseResponse(GetGuildErrorCode(status, statusMessage), serverTime);
        if (response.ErrorCode == Unknown)
            response.SetStatus(status, statusMessage ?? "");
        return response;
    }

    private static GuildErrorCode WhatIsTooLong(string message) =>
        message.Contains("name") ? NameTooLong
        : message.Contains("description") ? DescriptionTooLong
        : message.Contains("bannerImageKey") ? BannerImageKeyTooLong
        : message.Contains("message") ? MessageTooLong
        : Unknown;
}
