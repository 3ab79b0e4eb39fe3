namespace MORV.Shared;

/// <summary>An item in use: equipped by a fighter, rolled as a die, or shown on a screen.</summary>
public sealed class ItemInstance
{
    private ItemInstance(InventoryItemTemplate template, ItemSaveData saveData, GameSession session)
    {
        Template = template;
        SaveData = saveData;
        Session = session;
    }

    public InventoryItemTemplate Template { get; }
    public ItemSaveData SaveData { get; }
    public GameSession Session { get; }
    public CombatantInstance? Owner { get; private init; }

    /// <summary>The index of the skill that a die belongs to; -1 for none.</summary>
    public int ParentIndex { get; private init; }

    public int SlotIndex { get; private init; }

    /// <summary>The visuals of the die, or null if nobody is watching.</summary>
    public IItemPresentation? Presentation { get; set; }

    public DieTypeComponent? Die => Template.m_subType as DieTypeComponent;
    public GearTypeComponent? Gear => Template.m_subType as GearTypeComponent;
    public AmuletGearTypeComponent? Amulet => Template.m_subType as AmuletGearTypeComponent;
    [PublicAPI] public AppearanceComponent? Appearance => Template.m_subType is { } kind ? kind.SelectAppearance(this) : Template.Appearance;
    public IReadOnlyList<StatModification> StatModifications => CreatePreviewStatModifications(null, Owner);
    public int NumFaces => Die?.GetNumFaces(this) ?? 0;
    public int MaxNumFaces => Die?.GetMaxNumFaces(this) ?? 0;

    /// <summary>Creates a new item that nobody owns.</summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(template))]
    public static ItemInstance? Create(InventoryItemTemplate? template, CombatantInstance? owner, int slotIndex,
        GameSession session) =>
        Create(template, MORVConsts.INVALID_INDEX, slotIndex, null, owner, session);

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(template))]
    public static ItemInstance? Create(InventoryItemTemplate? template, int parentIndex, int slotIndex, ItemSaveData? saveData,
        CombatantInstance? owner, GameSession session)
    {
        if (template is null)
            return null;
        saveData ??= ItemSaveData.CreateItemSaveData(template, session, createUninstanced: true);
        return new ItemInstance(template, saveData, session) { Owner = owner, ParentIndex = parentIndex, SlotIndex = slotIndex };
    }

    /// <summary>0 if the index is out of range.</summary>
    public int GetFaceType(int faceIndex) => faceIndex >= 0 && faceIndex < MaxNumFaces ? Die!.LookupFaceType(this, faceIndex) : 0;

    public int GetFaceUnlockLevel(int faceIndex) => Die?.GetFaceUnlockLevel(this, faceIndex) ?? 0;

    /// <summary>Returns the outcome for a particular face, or null if the item isn't a die.</summary>
    /// <param name="spare">An outcome that is no longer needed and can be reused.</param>
    public DieRollOutcome? GetRollOutcomeForFaceIndex(int faceIndex, DieRollOutcome? spare = null)
    {
        if (Die is not { } die)
            return null;

        var value = faceIndex >= 0 && faceIndex < MaxNumFaces ? die.GetFaceValue(this, faceIndex, null) : 0;
        return (spare ?? new()).Show(this, Math.Max(SlotIndex, 0), faceIndex, GetFaceType(faceIndex), value);
    }

    /// <summary>Returns what the item would add to a fighter's stats with a different progress. Null means its own progress.</summary>
    public List<StatModification> CreatePreviewStatModifications(ProgressionSaveData? progress, CombatantInstance? owner) =>
        Gear?.GetStatModifications(SaveData, Session, progress, owner) ?? [];

    /// <summary>Returns the parameters for a die's description. AMT is the effectiveness of its first face with a picture.</summary>
    public MadlibBlock GenerateMadlibs(MadlibBlock? block = null)
    {
        block ??= new MadlibBlock();
        var face = Enumerable.Range(0, NumFaces).Select(index => Session.Loader.LoadAsset<DieFaceDescriptor>(GetFaceType(index)))
            .FirstOrDefault(face => face is { m_presentationMode: 0 });
        return face is null ? block : block.AddArg("AMT", face.GetEffectiveness());
    }

    [PublicAPI]
    public void InitRolledFX(int overrideFXTID) => Presentation?.InitRolledFX(overrideFXTID);

    [PublicAPI]
    public void TriggerFaceFXAndText(DieRollOutcome outcome) => Presentation?.TriggerFaceFXAndText(outcome);

    public void TriggerFadeOut() => Presentation?.TriggerFadeOut();

    [PublicAPI]
    public bool VFXAreActive() => Presentation?.VFXAreActive() ?? false;

    [PublicAPI]
    public void CheckForVFXCallback() => Presentation?.CheckForVFXCallback();

    /// <summary>Without visuals, the impact happens at once, because there is no effect to wait for.</summary>
    [PublicAPI]
    public void TriggerAbsorbFX(CombatantInstance target, Action impact)
    {
        if (Presentation is null)
            impact();
        else
            Presentation.TriggerAbsorbFX(target, impact);
    }
}
