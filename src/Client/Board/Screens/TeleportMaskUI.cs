namespace MORV.Client;

/// <summary>Covers the board while it changes to another area.</summary>
public sealed class TeleportMaskUI : Component
{
    public bool CoversTheView => Owner.Get<UIScreen>() is { State: UIState.Open };

    public static TeleportMaskUI? OpenUI() => UIManager.OpenTracked<TeleportMaskUI>(MORVUISettings.Instance.TeleportMaskUITID);
}
