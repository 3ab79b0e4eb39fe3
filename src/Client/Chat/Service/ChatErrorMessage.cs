namespace Platform.Chat;

/// <summary>The text that the player sees for one error. In a layout it is written as "MUTED: CHAT_MUTED".</summary>
public sealed record ChatErrorMessage(ChatError m_errorCode, LocalizationText m_errorMessage)
{
    public static ChatErrorMessage? Parse(string text) =>
        text.Split(':', StringSplitOptions.TrimEntries) is [var code, var key] && Enum.TryParse(code, out ChatError error)
            ? new(error, key)
            : null;
}
