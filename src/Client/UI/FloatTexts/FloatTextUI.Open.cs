namespace MORV.Client;

// Each of these gives null without an anchor, or when the layout can't be opened.
public partial class FloatTextUI
{
    /// <summary>Unless it ignores the spawn rate, it has its anchor's turn for one interval.</summary>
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

    /// <summary>Right over a widget or an object of the table, seen through the camera that shows it.</summary>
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

    /// <summary>The one that a reward names.</summary>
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

    /// <summary>With other words than those of its layout.</summary>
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
