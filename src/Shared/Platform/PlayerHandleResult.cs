namespace MORV.Shared;

/// <summary>The result of a call about a player name or a friend. The numeric values are sent over the network, so they must not change.</summary>
public enum PlayerHandleResult
{
    Unknown = -1,
    Success = 0,
    MissingRequired = 100,
    InvalidUTF8 = 104,
    TooLong = 106,
    MissingOptional = 111,
    InvalidCID = 201,
    PlayerHandleTaken = 208,
    AccountAvatarBanned = 213,
    RequiresNonSpecialCharacter = 215,
    PlayerHandleInvalid = 1007,
    MaxRenamesReached = 1016,
    MaxFriendSlotsReached = 2400,
    BlockedTargetFriend = 2401,
    BlockedFriend = 2402,
    SenderNonExistent = 2403,
    CannotFriendSelf = 2404,
    RelationshipAlreadyExists = 2406,
    MaxInviteSlotsOnTarget = 2408,
}
