namespace MORV.Client;

/// <summary>A rig with separate cameras for heroes whom its usual camera doesn't suit.</summary>
public sealed class AppearanceVisualCombatantOffscreenRenderer : AppearanceVisualOffscreenRenderer
{
    [FromLayout] private readonly List<CombatantCameraInfo> m_combatantInfoList = [];

    private int m_combatantTID;

    public static AppearanceVisualCombatantOffscreenRenderer? Create(
        RawImage? poseImage, int rendererTID, int mainVisualTID, int combatantTID, int width, int height, bool xRotationOnly)
    {
        var rig = width < 1 || height < 1 ? null : Take<AppearanceVisualCombatantOffscreenRenderer>(poseImage, rendererTID);
        rig?.Initialize(combatantTID, poseImage!, GetCullMask(), new VisualHolder(mainVisualTID, width, height), xRotationOnly);
        return rig;
    }

    public void Initialize(int combatantTID, RawImage poseImage, CullMask mask, IVisualHolder? visual, bool xRotationOnly)
    {
        m_combatantTID = combatantTID;
        foreach (var info in m_combatantInfoList)
            info.Camera.Owner.IsActive = info.CombatantTID == combatantTID;
        Initialize(poseImage, mask, visual, xRotationOnly);
    }

    public override Camera GetCamera() =>
        m_combatantInfoList.Find(info => info.CombatantTID == m_combatantTID)?.Camera ?? base.GetCamera();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_combatantTID = tid.NULL;
    }
}

/// <summary>Says for which hero the rig's camera on the same object is used.</summary>
public sealed class CombatantCameraInfo : Component
{
    [FromLayout] private readonly int m_combatantTID;

    public int CombatantTID => m_combatantTID;

    public Camera Camera => field ??= Owner.Get<Camera>()!;
}
