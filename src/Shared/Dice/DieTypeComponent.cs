namespace MORV.Shared;

/// <summary>Makes an item a die. Unless a kind knows better, a face is worth its own number.</summary>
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

    /// <summary>What a face would be worth on this die, whether the die carries it or not.</summary>
    public virtual float GetFaceTypeValue(ItemInstance item, int faceType, ProgressionSaveData? overrideProgression = null) =>
        item.Session.Loader.LoadAsset<DieFaceDescriptor>(faceType)?.GetEffectiveness() ?? 0;
}
