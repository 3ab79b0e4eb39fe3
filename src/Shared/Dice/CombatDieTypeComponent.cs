namespace MORV.Shared;

/// <summary>A die for a hero's skill. Levels make it stronger, and at milestones it grows new faces.</summary>
public sealed class CombatDieTypeComponent : DieTypeComponent
{
    private const int FACES_WITHOUT_MILESTONES = 6;

    [TemplateIDField(typeof(DieFaceDescriptor))] public int m_specialFaceTID;
    public CombatDieGenerator? m_generator;

    public static CombatDieTypeDescriptor? GetDieType(InventoryItemTemplate template, GameSession session) =>
        session.Loader.LoadAsset<CombatDieTypeDescriptor>(session.GameSettings.GetCombatDieTypeDescriptor(template.Descriptors));

    public static int GetNumFaces(InventoryItemTemplate template, ProgressionSaveData? progress, GameSession session) =>
        template.GetDieLevelMilestoneTable(session)?.GetNumFaces(progress?.m_level ?? 0) ?? FACES_WITHOUT_MILESTONES;

    public static int GetStrength(ItemInstance item, ProgressionSaveData? overrideProgression = null) =>
        GetStrength(item.SaveData, item.Session, overrideProgression);

    public static int GetStrength(ItemSaveData? saveData, GameSession session, ProgressionSaveData? overrideProgression = null)
    {
        if (saveData?.CombatDieData is not { } die)
            return 0;
        var progress = overrideProgression ?? saveData.Progress;
        var gains = session.Loader.LoadAsset<LookupTable2D>(session.GameSettings.DieStrengthModTableTID);
        return (int)(die.m_startingStrength + (gains?.GetValue(progress.m_stars, progress.m_level) ?? 0));
    }

    public override int GetInventoryLimit() => MORVConsts.MAX_DICE_LIMIT;

    public override int GetNumFaces(ItemInstance item) => GetNumFaces(item.Template, item.SaveData.Progress, item.Session);

    public override int GetMaxNumFaces(ItemInstance item) =>
        item.Template.GetDieLevelMilestoneTable(item.Session)?.MaxNumFaces ?? FACES_WITHOUT_MILESTONES;

    public override int LookupFaceType(ItemInstance item, int faceIndex) =>
        item.SaveData.CombatDieData?.Faces.ElementAtOrDefault(faceIndex) ?? 0;

    public override int LookupFaceIndex(ItemInstance item, int faceType) =>
        item.SaveData.CombatDieData?.Faces.IndexOf(faceType) ?? -1;

    public override int GetFaceUnlockLevel(ItemInstance item, int faceIndex) =>
        item.Template.GetDieLevelMilestoneTable(item.Session)?.GetUnlockLevel(faceIndex) ?? 0;

    public override float GetFaceTypeValue(ItemInstance item, int faceType, ProgressionSaveData? overrideProgression = null) =>
        base.GetFaceTypeValue(item, faceType) * GetStrength(item, overrideProgression);

    public override int GetPowerRating(
        InventoryItemTemplate template, ItemSaveData? saveData, GameSession session,
        ProgressionSaveData? overrideProgression = null) =>
        (int)Math.Round(GetStrength(saveData, session, overrideProgression) * session.GameSettings.DieStrengthToPowerMultiplier);

    /// <summary>Returns the guaranteed number of special faces for each group.</summary>
    public List<int> GetSpecialFaceMinCounts(GameSession session)
    {
        var label = session.GameSettings.CombatDieSpecialFaceLabelTID;
        return m_generator is null || label == 0
            ? []
            : m_generator.m_groups.ConvertAll(
                group => group.Entries.FirstOrDefault(entry => entry.m_faceLabelTID == label)?.m_minCount ?? 0);
    }

    public override CombatDieSaveData GenerateCombatDieData(
        ProgressionSaveData? progress, InventoryItemTemplate template, GameSession session, RNGContainer rng)
    {
        var range = session.Loader.LoadAsset<RangeTable>(session.GameSettings.DieStartingStrengthTableTID)
            ?.GetRange(progress?.m_stars ?? 0);
        var die = new CombatDieSaveData { m_startingStrength = range is null ? 0 : rng.Next(range.Min, range.Max) };
        GrowFaces(die, template, progress, session, rng);
        return die;
    }

    public override void ProgressionAdvanced(
        ItemSaveData saveData, ProgressionType progressionType, GameSession session, RNGContainer rng)
    {
        if (progressionType == ProgressionType.Level && saveData.CombatDieData is { } die
            && saveData.GetTemplate(session.Loader) is { } template)
            GrowFaces(die, template, saveData.Progress, session, rng);
    }

    private void GrowFaces(
        CombatDieSaveData die, InventoryItemTemplate template, ProgressionSaveData? progress, GameSession session, RNGContainer rng)
    {
        if (m_generator is null || GetDieType(template, session) is not { Tiers.Count: > 0 } dieType)
            return;

        List<DieFaceEntry> faces = [.. dieType.Tiers];
        if (m_specialFaceTID != 0)
            faces.Add(
                new() { m_faceLabelTID = session.GameSettings.CombatDieSpecialFaceLabelTID, m_faceTypeTID = m_specialFaceTID });
        m_generator.Generate(die.m_faces, GetNumFaces(template, progress, session), faces, session, rng);

        var most = template.GetDieLevelMilestoneTable(session)?.MaxNumFaces ?? FACES_WITHOUT_MILESTONES;
        if (die.m_faces.Count > most)
            die.m_faces.RemoveRange(most, die.m_faces.Count - most);
    }
}
