namespace MORV.Client;

/// <summary>Asks whether to take a teleport or to walk on. It covers little of the board, so that the player can look at both ways.</summary>
public sealed class TeleportConfirmationUI : Component
{
    [FromLayout] private readonly Label m_text = null!;

    private Action<bool>? m_onAnswer;

    public static TeleportConfirmationUI? OpenUI(LocalizationText? destination, Action<bool> onAnswer)
    {
        var screen = UIManager.OpenTracked<TeleportConfirmationUI>(MORVUISettings.Instance.TeleportConfirmationUITID);
        screen?.m_onAnswer = onAnswer;
        screen?.m_text.SetText(Session.LocSettings.TeleportText, MadlibBlock.With("TEXT", destination ?? "TABLE_OTHER_SIDE"));
        return screen;
    }

    [FromLayout]
    private void OnAnswered(bool crosses)
    {
        var onAnswer = m_onAnswer;
        m_onAnswer = null;
        UIManager.CloseUI(this);
        onAnswer?.Invoke(crosses);
    }
}
