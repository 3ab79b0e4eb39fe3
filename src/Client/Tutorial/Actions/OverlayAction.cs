namespace MORV.Client;

/// <summary>An action that can block the player's input while it runs.</summary>
public abstract class OverlayAction : StatefulAction
{
    [NonSerialized] private SceneObject? m_overlayInstance;

    protected virtual bool ShowsOverlay => true;

    protected static bool IsGameManagerUsable => GameManager.IsUsable;

    protected static CombatPhase? CombatPhase => IsGameManagerUsable ? GameManager.Instance.CurrentGamePhase as CombatPhase : null;

    protected static BoardGamePhase? BoardPhase => IsGameManagerUsable ? GameManager.Instance.CurrentGamePhase as BoardGamePhase : null;

    public override bool StartAction(EventParticipant participant)
    {
        if (ShowsOverlay)
            m_overlayInstance = TutorialHelpers.SpawnOverlay(m_overlayInstance, OverlayStyle.Transparent);
        return true;
    }

    public override void CleanUp(EventParticipant participant) => RemoveOverlay();

    protected void RemoveOverlay()
    {
        TutorialHelpers.DespawnOverlay(m_overlayInstance);
        m_overlayInstance = null;
    }

    protected static ActionResult SucceededWhen(bool isSo) => isSo ? ActionResult.Succeeded : ActionResult.InProgress;

    /// <summary>For conditions that need no explanation if they aren't met.</summary>
    protected static bool StartsIf(bool isSo, out string failReason)
    {
        failReason = "";
        return isSo;
    }
}
