namespace MORV.Client;

/// <summary>The part of the boot screen that stays while the game's scene is built, and fades when its first phase begins.</summary>
public sealed class MORVPatchingTransitionUI : Component
{
    private const string HUD_TAG = "HUD";

    private readonly Animator m_patchingAnimator = null!;

    /// <summary>They outlive the boot's scene too, and go with the overlay.</summary>
    private readonly List<SceneObject> m_objectsToSave = [];

    static MORVPatchingTransitionUI() => AppStatics.OnReset(() => Instance = null);

    /// <summary>Null: there is none.</summary>
    public static MORVPatchingTransitionUI? Instance { get; private set; }

    public void Hide() => m_patchingAnimator.SetBool("bExit", true);

    /// <summary>What stands beside the overlay goes to the game's HUD.</summary>
    [AnimatorEvent]
    public void OnExitAnimComplete()
    {
        var (parent, hud) = (Owner.Parent!, Scene.FindTagged(HUD_TAG));
        foreach (var widget in hud is null ? [] : parent.Children.Where(child => child != Owner).ToArray())
            widget.SetParent(hud);
        m_objectsToSave.ForEach(saved => saved.Destroy());
        parent.Destroy();
    }

    protected override void OnStarted()
    {
        // One that a boot in the middle of the game finds still there has no phase left to wait for.
        Instance?.OnExitAnimComplete();
        Instance = this;

        // A mark keeps its whole tree, so each must leave the scene's.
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
