namespace MORV.Shared;

/// <summary>One item in use: worn by a fighter, rolled as a die, or shown on a screen.</summary>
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

    /// <summary>The skill whose die it is; -1: none.</summary>
    public int ParentIndex { get; private init; }

    public int SlotIndex { get; private init; }

    /// <summary>The die on the screen; null while nobody watches.</summary>
    public IItemPresentation? Presentation { get; set; }

    public DieTypeComponent? Die => Template.m_subType as DieTypeComponent;
    public GearTypeComponent? Gear => Template.m_subType as GearTypeComponent;
    public AmuletGearTypeComponent? Amulet => Template.m_subType as AmuletGearTypeComponent;
    public AppearanceComponent? Appearance => Template.m_subType is { } kind ? kind.SelectAppearance(this) : Template.Appearance;
    public IReadOnlyList<StatModification> StatModifications => CreatePreviewStatModifications(null, Owner);
    public int NumFaces => Die?.GetNumFaces(this) ?? 0;
    public int MaxNumFaces => Die?.GetMaxNumFaces(this) ?? 0;

    /// <summary>A new piece that nobody owns.</summary>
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

    /// <summary>0 outside the die.</summary>
    public int GetFaceType(int faceIndex) => faceIndex >= 0 && faceIndex < MaxNumFaces ? Die!.LookupFaceType(this, faceIndex) : 0;

    public int GetFaceUnlockLevel(int faceIndex) => Die?.GetFaceUnlockLevel(this, faceIndex) ?? 0;

    /// <summary>As if that face had been forced; null for what is no die.</summary>
    /// <param name="spare">An outcome that nobody needs any more, to be filled instead of a new one.</param>
    public DieRollOutcome? GetRollOutcomeForFaceIndex(int faceIndex, DieRollOutcome? spare = null)
    {
        if (Die is not { } die)
            return null;

        var value = faceIndex >= 0 && faceIndex < MaxNumFaces ? die.GetFaceValue(this, faceIndex, null) : 0;
        return (spare ?? new()).Show(this, Math.Max(SlotIndex, 0), faceIndex, GetFaceType(faceIndex), value);
    }

    /// <summary>What it would add to that fighter's stats at another progression; null: at its own.</summary>
    public List<StatModification> CreatePreviewStatModifications(ProgressionSaveData? progress, CombatantInstance? owner) =>
        Gear?.GetStatModifications(SaveData, Session, progress, owner) ?? [];

    /// <summary>The values for a die's description: "AMT" is the effectiveness of its first face that shows a picture.</summary>
    public MadlibBlock GenerateMadlibs(MadlibBlock? block = null)
    {
        block ??= new MadlibBlock();
        var face = Enumerable.Range(0, NumFaces).Select(index => Session.Loader.LoadAsset<DieFaceDescriptor>(GetFaceType(index)))
            .FirstOrDefault(face => face is { m_presentationMode: 0 });
        return face is null ? block : block.AddArg("AMT", face.GetEffectiveness());
    }

    public void InitRolledFX(int overrideFXTID) => Presentation?.InitRolledFX(overrideFXTID);

    public void TriggerFaceFXAndText(DieRollOutcome outcome) => Presentation?.TriggerFaceFXAndText(outcome);

    public void TriggerFadeOut() => Presentation?.TriggerFadeOut();

    public bool VFXAreActive() => Presentation?.VFXAreActive() ?? false;

    public void CheckForVFXCallback() => Presentation?.CheckForVFXCallback();

    /// <summary>Unwatched, the impact is at once: no battle waits for an effect that nobody plays.</summary>
    public void TriggerAbsorbFX(CombatantInstance target, Action impact)
    {
        if (Presentation is null)
            impact();
        else
            Presentation.TriggerAbsorbFX(target, impact);
    }
}
