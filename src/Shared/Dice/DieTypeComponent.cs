namespace MORV.Shared;

/// <summary>Turns an item into a die. By default, the value of a face is its own number.</summary>
public abstract class DieTypeComponent : InventoryItemTypeComponent
{
    public override string AnalyticType => "dice";
    public override StatModification.Source PowerStatModificationSource => StatModification.Source.Dice;

    public abstract int GetNumFaces(ItemInstance item);

    public abstract int GetMaxNumFaces(ItemInstance item);

    public abstract int LookupFaceType(ItemInstance item, int faceIndex);

    public abstract int LookupFaceIndex(ItemInstance item, int faceType);

    public int GetFaceIndex(ItemInstance item, int faceType) => LookupFaceIndex(item, faceType);

    public virtual int GetFaceUnlockLevel(ItemInstance item, int faceIndex) => 0;

    public float GetFaceValue(ItemInstance item, int faceIndex, ProgressionSaveData? overrideProgression = null) =>
        GetFaceTypeValue(item, LookupFaceType(item, faceIndex), overrideProgression);

    /// <summary>Returns the value that a face would have on this die, whether the die has it or not.</summary>
    public virtual float GetFaceTypeValue(ItemInstance item, int faceType, ProgressionSaveData? overrideProgression = null) =>
        item.Session.Loader.LoadAsset<DieFaceDescriptor>(faceType)?.GetEffectiveness() ?? 0;
}
