namespace MORV.Client;

/// <summary>The table behind a screen that has one of its own: it is laid while the screen is open.</summary>
public sealed class ScreenSet : Component
{
    private readonly int m_setTID;

    /// <summary>Null while the screen is closed.</summary>
    public SceneObject? Set { get; private set; }

    protected override void OnActivated() => Set = AssetFactory.Instance.InstantiateAsset(m_setTID);

    protected override void OnDeactivated()
    {
        Set?.Destroy();
        Set = null;
    }
}
