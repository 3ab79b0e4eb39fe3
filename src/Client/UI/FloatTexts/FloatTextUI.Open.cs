namespace MORV.Client;

// All of these methods return null if there is no anchor or the layout can't be opened.
public partial class FloatTextUI
{
    /// <summary>Opens a queued text. Unless it ignores the spawn rate, the anchor's next text has to wait for one interval.</summary>
    public static FloatTextUI? OpenUI(FloatTextManager.FloatTextInfo? info)
    {
        if (info is null)
            return null;

        var text = OpenUI(
            info.FloatTextUITID, info.Camera.OrNone()?.Camera, info.OffSet, info.AnchorNode, info.PlaySpeed, info.Block, info.IconTID);
        if (!info.IgnoreSpawnRate)
        {
            text?.ResetIntervalTimer(info.PlaySpeed);
            text?.StayBelowThoseBefore(info.OffSet.X);
        }
        return text;
    }

    /// <summary>Opens a text directly over a widget or an object in the scene, using the camera that shows it.</summary>
    public static FloatTextUI? OpenUI(int floatTextTID, SceneObject? anchor, MadlibBlock? madLibs) => OpenUI(
        floatTextTID, CameraHelpers.CameraOf(anchor), Vector2.Zero, anchor, FloatTextManager.Battle?.CombatSpeed ?? CombatPlaySpeed.OneX,
        madLibs, tid.NULL);

    public static FloatTextUI? OpenUI(
        int floatTextTID, Camera? camera, Vector2 offset, SceneObject? anchor, CombatPlaySpeed playSpeed, MadlibBlock? madLibs, int iconTID)
    {
        var text = Open(floatTextTID, anchor);
        text?.Init(madLibs, playSpeed, iconTID, displayInfo: null);
        text?.SetAnchorObject(camera, anchor, offset);
        return text;
    }

    /// <summary>Opens the float text that belongs to a reward.</summary>
    public static FloatTextUI? OpenUI(
        MORVDisplayInfo displayInfo, Camera? camera, Vector2 offset, SceneObject? anchor, CombatPlaySpeed playSpeed, MadlibBlock? madLibs)
    {
        var text = Open(displayInfo.FloatTextTID, anchor);
        text?.Init(madLibs, playSpeed, tid.NULL, displayInfo);
        text?.SetAnchorObject(camera, anchor, offset);
        return text;
    }

    /// <inheritdoc cref="OpenUI(int, SceneObject?, MadlibBlock?)"/>
    public static FloatTextUI? OpenUI(int floatTextTID, LocalizationText words, SceneObject? anchor, MadlibBlock? madLibs) => OpenUI(
        floatTextTID, words, CameraHelpers.CameraOf(anchor), Vector2.Zero, anchor,
        FloatTextManager.Battle?.CombatSpeed ?? CombatPlaySpeed.OneX, madLibs, tid.NULL);

    /// <summary>Opens a text with different words from those in its layout.</summary>
    public static FloatTextUI? OpenUI(
        int floatTextTID, LocalizationText words, Camera? camera, Vector2 offset, SceneObject? anchor, CombatPlaySpeed playSpeed,
        MadlibBlock? madLibs, int iconTID)
    {
        var text = Open(floatTextTID, anchor);
        text?.Init(words, madLibs, playSpeed, iconTID);
        text?.SetAnchorObject(camera, anchor, offset);
        return text;
    }

    private static FloatTextUI? Open(int floatTextTID, SceneObject? anchor) =>
        floatTextTID != tid.NULL && anchor.Alive() && !GameManager.ShuttingDown ? UIManager.OpenTracked<FloatTextUI>(floatTextTID) : null;
}
