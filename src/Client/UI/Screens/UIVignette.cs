namespace MORV.Client;

/// <summary>Shows or hides the vignette, the dark corners of the picture. Maps that fill the window don't use it.</summary>
public sealed class UIVignette : Component
{
    [FromLayout] private readonly SceneObject m_vignette = null!;

    static UIVignette() => AppStatics.OnReset(() => OnToggle = null);

    public static event Action<bool>? OnToggle;

    public static void Toggle(bool isOn) => OnToggle?.Invoke(isOn);

    protected override void OnActivated() => Listen(typeof(UIVignette), nameof(OnToggle), Show);

    private void Show(bool isOn) => m_vignette.IsActive = isOn;
}

/// <summary>While this is live, the table is drawn with the dark corners that belong to its lighting.</summary>
public sealed class TableVignette : Component
{
    protected override void OnActivated() => SceneEnvironment.ShowsVignette = true;

    protected override void OnDeactivated() => SceneEnvironment.ShowsVignette = false;
}
