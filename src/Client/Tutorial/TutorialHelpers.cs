namespace MORV.Client;

public enum OverlayStyle { Transparent, Darkened }

/// <summary>Where a note lies: the dice roll in the middle of the table.</summary>
public enum DialogLocation { BelowDice, AboveDice }

/// <summary>Puts up what a lesson shows, and takes it down. Where a layout is missing, nothing is made.</summary>
public static class TutorialHelpers
{
    private static MORVUISettings Settings => MORVUISettings.Instance;

    private static SceneObject? OverlayParent => FindParent(Settings.m_tutorialModalOverlayParentTag);

    /// <summary>Each action has its own. They lie over each other, so the screen is free when the last has gone.</summary>
    /// <param name="currentOverlay">The one that the action has already: it is given back, and none is made.</param>
    public static SceneObject? SpawnOverlay(SceneObject? currentOverlay, OverlayStyle style)
    {
        Ui.LayoutNow();
        return currentOverlay.OrNone() ?? Place(AssetCacher.Instance.InstantiateGameObject(GetModalOverlayTID(style)), OverlayParent);
    }

    public static int GetModalOverlayTID(OverlayStyle style) =>
        style == OverlayStyle.Darkened ? Settings.m_darkenedTutorialModalOverlayTID : Settings.m_tutorialModalOverlayTID;

    public static void DespawnOverlay(SceneObject? overlay) => overlay.OrNone()?.Destroy();

    public static DialogPopup? SpawnDialogPopup(DialogLocation location, Vector3 offset, LocalizationText? text) => location switch
    {
        DialogLocation.BelowDice =>
            SpawnDialogPopup(Settings.m_belowDiceDialogPopupTID, Settings.m_belowDiceDialogParentTag, offset, text),
        DialogLocation.AboveDice =>
            SpawnDialogPopup(Settings.m_aboveDiceDialogPopupTID, Settings.m_aboveDiceDialogParentTag, offset, text),
        _ => null,
    };

    /// <param name="parentTag">Of the object on which it lies; "" or "Untagged": none.</param>
    public static DialogPopup? SpawnDialogPopup(int popupTID, string? parentTag, Vector3 offset, LocalizationText? text)
    {
        var note = AssetCacher.Instance.InstantiateComponent<DialogPopup>(popupTID);
        Place(note?.Owner, FindParent(parentTag));
        note?.Owner.LocalPosition += offset;
        note?.InitDialog(text, showAccept: false, showCancel: false, DialogArrow.NONE);
        return note;
    }

    /// <param name="zRotation">In degrees; at 0 the arrow points down.</param>
    public static Popup? SpawnPopup(SceneObject? attachToTarget, Vector3 offset, float zRotation)
    {
        var arrow = AssetCacher.Instance.InstantiateComponent<Popup>(Settings.m_tutorialArrowTID);
        Place(arrow?.Owner, OverlayParent);
        Attach(arrow?.Owner, attachToTarget, AttachMode.POSITION, offset, zRotation);
        return arrow;
    }

    /// <returns>Null: the tag is empty, or nothing carries it.</returns>
    public static SceneObject? FindParent(string? tag) =>
        TagFieldAttribute.IsNullOrDefault(tag) ? null : UICanvas.GetUICanvas(tag!)?.Owner ?? Scene.FindTagged(tag!);

    /// <summary>Without a parent it stays where it was made.</summary>
    public static SceneObject? Place(SceneObject? it, SceneObject? parent)
    {
        if (parent is not null)
            it?.SetParent(parent);
        return it;
    }

    /// <param name="target">Null: it is moved from where it lies.</param>
    public static void Attach(SceneObject? it, SceneObject? target, AttachMode mode, Vector3 offset, float zRotation)
    {
        if (target.Alive())
            it?.Add<TutorialPointer>().PointAt(target, mode, offset);
        else
            it?.LocalPosition += offset;
        it?.LocalAngles += new Vector3(0, 0, zRotation);
    }
}
