namespace MORV.Client;

/// <summary>Switches the dark corners of the picture; a map that fills the window does without them.</summary>
public sealed class UIVignette : Component
{
    private readonly SceneObject m_vignette = null!;

    static UIVignette() => AppStatics.OnReset(() => OnToggle = null);

    public static event Action<bool>? OnToggle;

    public static void Toggle(bool isOn) => OnToggle?.Invoke(isOn);

    protected override void OnActivated() => Listen(typeof(UIVignette), nameof(OnToggle), Show);

    private void Show(bool isOn) => m_vignette.IsActive = isOn;
}

/// <summary>The table is drawn with the dark corners that its light asks for only while this is live.</summary>
public sealed class TableVignette : Component
{
    protected override void OnActivated() => Surroundings.ShowsDusk = true;

    protected override void OnDeactivated() => Surroundings.ShowsDusk = false;
}
