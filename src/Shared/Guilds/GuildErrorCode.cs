namespace Platform.Guilds;

/// <summary>The result of a guild call. The numeric values are sent over the network, so they must not change.</summary>
public enum GuildErrorCode
{
    None, Unknown, NameTooLong, BannerImageKeyTooLong, DescriptionTooLong, InvalidGuildName, InvalidGuildDescription, InvalidGuildMotD,
    UnknownBannerImage, CreateAlreadyInGuild, NameTaken, UnknownGuild, NoNewMembers, GuildDisabled, InvalidDataSentToDRELK, PlayerBanned,
    GuildFull, OfficerRequired, MasterRequired, Griefing, CorruptGuildInfo, GuildEmpty, CallerNotInAnyGuild, CallerNotInThisGuild,
    TargetNotInThisGuild, MultipleGuildMasters, CantSeizeGuildMaster, NoNewGuildMastersAvailable, SeizerNotInThisGuild, EmptyGuildList,
    SearchFail, EmptyMemberList, NoInvites, NoRequests, ServerError, AlreadyInGuild, SystemDisabled, GuildNotRecruiting, WWWRequestFailed,
    WWWResponseEmpty, RequestEmpty, ServerResponseNull, ServerResponseCorrupt, ModerationSystemDown, AlreadyAccepted, ClientRequestEmpty,
    MessageTooLong, ServerConfigError, CannotGiveResource, ResourceGiveExceedsIndividualLimit, ResourceRequestNotUp,
    ResourceGiveExceedsTotalLimit, NegativeResourceAmount, PublicDataVersionMismatch, PrivateDataVersionMismatch, LoadPlayerDataError,
    PlayerCouldNotCreateGuild, AwaitingCooldownToJoin,
}
