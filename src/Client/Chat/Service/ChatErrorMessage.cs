namespace Platform.Chat;

/// <summary>What the player is told about one error. A layout writes "MUTED: CHAT_MUTED".</summary>
public sealed record ChatErrorMessage(ChatError m_errorCode, LocalizationText m_errorMessage)
{
    public static ChatErrorMessage? Parse(string text) =>
        text.Split(':', StringSplitOptions.TrimEntries) is [var code, var key] && Enum.TryParse(code, out ChatError error)
            ? new(error, key)
            : null;
}
