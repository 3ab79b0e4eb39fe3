namespace MORV.Client;

/// <summary>The overlay of the boot screen. It stays while the game's scene is loaded, and fades out when the first phase begins.</summary>
public sealed class MORVPatchingTransitionUI : Component
{
    private const string HUD_TAG = "HUD";

    [FromLayout] private readonly Animator m_patchingAnimator = null!;

    /// <summary>Objects that also outlive the boot's scene, and are destroyed together with the overlay.</summary>
    [FromLayout] private readonly List<SceneObject> m_objectsToSave = [];

    static MORVPatchingTransitionUI() => AppStatics.OnReset(() => Instance = null);

    /// <summary>Null if there is none.</summary>
    public static MORVPatchingTransitionUI? Instance { get; private set; }

    public void Hide() => m_patchingAnimator.SetBool("bExit", true);

    /// <summary>Moves everything beside the overlay to the game's HUD, and destroys the rest.</summary>
    [AnimatorEvent]
    public void OnExitAnimComplete()
    {
        var parent = Owner.Parent!;
        var hud = Scene.FindTagged(HUD_TAG);
        foreach (var widget in hud is null ? [] : parent.Children.Where(child => child != Owner).ToArray())
            widget.SetParent(hud);
        m_objectsToSave.ForEach(saved => saved.Destroy());
        parent.Destroy();
    }

    protected override void OnStarted()
    {
        // If the boot runs again in the middle of the game, no phase is left that would remove an old overlay.
        Instance?.OnExitAnimComplete();
        Instance = this;

        // A whole tree is kept across scenes, so each object must be detached from the scene's tree first.
        foreach (var kept in m_objectsToSave.Append(Owner.Parent!))
        {
            kept.SetParent(null);
            kept.KeepAcrossScenes = true;
        }
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}
