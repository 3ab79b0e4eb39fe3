namespace MORV.Client;

/// <summary>Explains what reminders are for, on phones that ask the player for permission.</summary>
public sealed class PNPermissionUI : Component
{
    public Action? OnAcceptClicked { get; private set; }

    public Action? OnDeclineClicked { get; private set; }

    [PublicAPI]
    public void Init(Action? onAccept, Action? onDecline)
    {
        OnAcceptClicked = onAccept;
        OnDeclineClicked = onDecline;
    }

    [FromLayout]
    public void OnClickAccept()
    {
        OnAcceptClicked?.Invoke();
        Close();
    }

    [FromLayout]
    public void OnClickDecline()
    {
        OnDeclineClicked?.Invoke();
        Close();
    }

    public void Close() => UIManager.CloseUI(this);
}
