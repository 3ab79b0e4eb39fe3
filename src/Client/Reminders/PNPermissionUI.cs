namespace MORV.Client;

/// <summary>For a phone that asks the player before a game may remind them: explains what for.</summary>
public sealed class PNPermissionUI : Component
{
    public Action? OnAcceptClicked { get; private set; }

    public Action? OnDeclineClicked { get; private set; }

    public void Init(Action? onAccept, Action? onDecline) => (OnAcceptClicked, OnDeclineClicked) = (onAccept, onDecline);

    public void OnClickAccept()
    {
        OnAcceptClicked?.Invoke();
        Close();
    }

    public void OnClickDecline()
    {
        OnDeclineClicked?.Invoke();
        Close();
    }

    public void Close() => UIManager.CloseUI(this);
}
