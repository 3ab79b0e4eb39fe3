namespace Platform.GameDataSheet;

public static class GameDataSheetManager_Extension
{
    /// <summary>Applies the segments' values to the components at the root of a layout's copy.</summary>
    public static void UpdateObject(this GameDataSheetManager sheets, int layoutTID, SceneObject copy, IEnumerable<string> segments) =>
        sheets.UpdateObject(layoutTID, copy,
            type => copy.All<Component>(inactiveToo: true).Find(part => part.Owner == copy && type.IsInstanceOfType(part)), segments);
}
