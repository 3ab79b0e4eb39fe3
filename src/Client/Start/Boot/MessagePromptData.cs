namespace MORV.Client;

/// <summary>The questions that the boot may ask.</summary>
public enum MessagePromptType
{
    NONE,
    RESTART_REQUIRED = 101,
    GAME_UPDATE_REQUIRED,
    FAILED_TO_VERIFY,
    CRC_MISMATCH,
    TIMED_OUT,
    WWW_ERROR,
    DATA_ERROR,
    REACHABILITY_NO_CONNECTION,
    REACHABILITY_LIMITED,
    REACHABILITY_MOBILE_FULL,
    FILE_NOT_FOUND,
    NOT_ENOUGH_DISK_SPACE,
    REPORT_DOWNLOAD_SIZE,
}

/// <summary>The text of a question.</summary>
/// <param name="CanDismiss">Whether there is a second button, to decline.</param>
public sealed record MessagePromptData(MessagePromptType PromptType, LocalizationText Text, bool CanDismiss = false)
{
    /// <summary>Reads the format of layouts: "TYPE KEY", or "TYPE KEY dismiss".</summary>
    public static MessagePromptData? Parse(string text) =>
        text.Trim().Split(' ') is [var name, var key, .. ([] or ["dismiss"]) and var rest]
            && Enum.TryParse(name, out MessagePromptType type)
            ? new(type, key, CanDismiss: rest.Length > 0)
            : null;
}

/// <summary>The captions of a question's buttons.</summary>
public sealed record MessagePromptButtonData(MessagePromptType PromptType, LocalizationText OKText, LocalizationText CancelText)
{
    /// <summary>Reads the format of layouts: "TYPE KEY", or "TYPE KEY KEY".</summary>
    public static MessagePromptButtonData? Parse(string text) =>
        text.Trim().Split(' ') is [var name, var ok, .. { Length: < 2 } cancel] && Enum.TryParse(name, out MessagePromptType type)
            ? new(type, ok, cancel.FirstOrDefault() ?? "UI_CANCEL")
            : null;
}
