namespace MORV.Shared;

/// <summary>How a call about a name or a friend ended. The numbers are what travels, so none may change.</summary>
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
