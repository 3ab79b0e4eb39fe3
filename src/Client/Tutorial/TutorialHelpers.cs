namespace MORV.Client;

public enum OverlayStyle { Transparent, Darkened }

/// <summary>Where a note is placed, relative to the dice that roll in the middle of the table.</summary>
public enum DialogLocation { BelowDice, AboveDice }

/// <summary>Shows and removes the overlays, notes and arrows of tutorials. If a layout is missing, nothing is created.</summary>
public static class TutorialHelpers
{
    private static MORVUISettings Settings => MORVUISettings.Instance;

    private static SceneObject? OverlayParent => FindParent(Settings.TutorialModalOverlayParentTag);

    /// <summary>Creates an overlay for one action. Each action has its own, so the screen is only free again when the last overlay is gone.</summary>
    /// <param name="currentOverlay">The action's existing overlay. If there is one, it is returned and no other is created.</param>
    public static SceneObject? SpawnOverlay(SceneObject? currentOverlay, OverlayStyle style)
    {
        Ui.LayoutNow();
        return currentOverlay.OrNone() ?? Place(AssetCacher.Instance.InstantiateGameObject(GetModalOverlayTID(style)), OverlayParent);
    }

    public static int GetModalOverlayTID(OverlayStyle style) =>
        style == OverlayStyle.Darkened ? Settings.DarkenedTutorialModalOverlayTID : Settings.TutorialModalOverlayTID;

    public static void DespawnOverlay(SceneObject? overlay) => overlay.OrNone()?.Destroy();

    public static DialogPopup? SpawnDialogPopup(DialogLocation location, Vector3 offset, LocalizationText? text) => location switch
    {
        DialogLocation.BelowDice =>
            SpawnDialogPopup(Settings.BelowDiceDialogPopupTID, Settings.BelowDiceDialogParentTag, offset, text),
        DialogLocation.AboveDice =>
            SpawnDialogPopup(Settings.AboveDiceDialogPopupTID, Settings.AboveDiceDialogParentTag, offset, text),
        _ => null,
    };

    /// <param name="parentTag">The tag of the object on which the note is placed; "" or "Untagged" for none.</param>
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
        var arrow = AssetCacher.Instance.InstantiateComponent<Popup>(Settings.TutorialArrowTID);
        Place(arrow?.Owner, OverlayParent);
        Attach(arrow?.Owner, attachToTarget, AttachMode.POSITION, offset, zRotation);
        return arrow;
    }

    /// <returns>Null if the tag is empty or no object has it.</returns>
    public static SceneObject? FindParent(string? tag) =>
        TagFieldAttribute.IsNullOrDefault(tag) ? null : UICanvas.GetUICanvas(tag!)?.Owner ?? Scene.FindTagged(tag!);

    /// <summary>Moves the object under the parent. Without a parent it stays where it was created.</summary>
    public static SceneObject? Place(SceneObject? it, SceneObject? parent)
    {
        if (parent is not null)
            it?.SetParent(parent);
        return it;
    }

    /// <param name="target">The object to point at. If null, the offset is applied to the current position.</param>
    public static void Attach(SceneObject? it, SceneObject? target, AttachMode mode, Vector3 offset, float zRotation)
    {
        if (target.Alive())
            it?.Add<TutorialPointer>().PointAt(target, mode, offset);
        else
            it?.LocalPosition += offset;
        it?.LocalAngles += new Vector3(0, 0, zRotation);
    }
}
