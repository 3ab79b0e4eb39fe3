namespace Platform.Chat;

/// <summary>The statuses of the chat service.</summary>
public enum ChatError
{
    /// <summary>There was no valid answer.</summary>
    UNKNOWN = -1,

    SUCCESS = 0,

    /// <summary>The chat is switched off.</summary>
    DISABLED = 222,

    MISSING_REQUIRED_PARAMETER = 100,
    ASCII_REQUIRED = 103,
    INVALID_UTF8 = 104,
    MESSAGE_TOO_LONG = 106,
    POSITIVE_INTEGER_REQUIRED = 113,
    INVALID_DATE = 114,
    INVALID_END_TIME = 2603,
    INVALID_CHANNEL = 201,
    DISABLED_CHANNEL = 400,
    NOT_CHANNEL_MEMBER = 2602,
    TARGET_BLOCKED = 2401,
    CANNOT_SEND_TO_SELF = 2404,
    MUTED = 2601,
    MODERATION_FAILURE_BAD_PARSE = 1011,
    MODERATION_FAILURE_BAD_RESPONSE = 1012,
    MODERATION_NOT_ENABLED = 1013,
    MODERATION_NO_RESPONSE = 1014,
    MODERATION_MESSAGE_NOT_FOUND = 1015,
    MODERATION_CONNECTION_ERROR = 1025,
}
