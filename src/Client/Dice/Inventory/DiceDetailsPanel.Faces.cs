namespace MORV.Client;

public sealed partial class DiceDetailsPanel
{
    // How many faces a die of each size has.
    private const int SORT_FACE_COUNT_D6 = 6, SORT_FACE_COUNT_D8 = 8, SORT_FACE_COUNT_D12 = 12;

    private static readonly int[] sm_sizes = [SORT_FACE_COUNT_D6, SORT_FACE_COUNT_D8, SORT_FACE_COUNT_D12];

    [FromLayout] private readonly CullToRect? m_entryList;
    [FromLayout] private readonly Label? m_openCount;

    /// <summary>One for each size after the first. It says from which level on the die has that size.</summary>
    [FromLayout] private readonly List<Label> m_groupCaptions = [];

    private readonly List<DiceFaceCullNodeData> m_faceEntries = [];

    private static PrioritySorter Sorter { get; } = new();

    public void RecreateFaces()
    {
        DestroyFaces();
        CreateFaces();
    }

    public void DestroyFaces()
    {
        m_faceEntries.Clear();
        m_entryList?.Clear();
    }

    public void CreateFaces()
    {
        if (m_entryList is null || SlotEntry is not { SaveData: { } item, Instance: { } die })
            return;
        var preview = ProgressionHelpers.CreatePreviewProgressionState(item.Progress, ProgressionType.Level, NumLevelsToUpgrade);
        DescribeSizes(die, item, preview);
        var settings = MORVUISettings.Instance;
        var faceEntryTID =
            settings.GetFixedDiceFaceEntryTIDForRarity(Session.GameSettings.GetRarityDescriptor(SlotEntry.ItemTemplate?.Descriptors));
        List<DiceFaceEntry.EntryInitData> faces =
        [
            .. Enumerable.Range(0, m_showAllDieFaces ? die.MaxNumFaces : die.NumFaces).Select(index => new DiceFaceEntry.EntryInitData(
                die, index, Session.Loader.LoadAsset<DieFaceDescriptor>(die.GetFaceType(index)), item.Progress, preview)),
        ];
        SortWithinSizes(faces);
        AdjustGuaranteedSpecialFaces(faces, die);
        foreach (var face in faces.Where(face => m_showAllDieFaces || face.DieFace is not null))
        {
            var node = new DiceFaceCullNodeData(face, face.DieFace is null ? settings.UnknownDiceFaceEntryTID : faceEntryTID);
            m_entryList.AddCullNode(node);
            m_faceEntries.Add(node);
        }

        m_entryList.ForceCullCheck();
        m_entryList.SetAllNodesVisible(true);
    }

    /// <summary>Shows the special faces that the die is certain to get, although they haven't been determined yet.</summary>
    public static void AdjustGuaranteedSpecialFaces(List<DiceFaceEntry.EntryInitData> faces, ItemInstance die)
    {
        if (die.Template.m_subType is not CombatDieTypeComponent kind || faces.Count != SORT_FACE_COUNT_D12
            || kind.GetSpecialFaceMinCounts(Session) is not [_, var ofEight, var ofTwelve])
        {
            return;
        }

        var special = Session.Loader.LoadAsset<DieFaceDescriptor>(kind.m_specialFaceTID);
        foreach (var index in
                 Enumerable.Range(SORT_FACE_COUNT_D6, ofEight).Concat(Enumerable.Range(SORT_FACE_COUNT_D8, ofTwelve)))
        {
            if (faces[index].DieFace is null)
                faces[index] = faces[index].With(die, special);
        }
    }

    private static void SortWithinSizes(List<DiceFaceEntry.EntryInitData> faces)
    {
        var first = 0;
        foreach (var end in sm_sizes.Select(size => Math.Min(size, faces.Count)))
        {
            foreach (var (index, face) in faces[first..end].Order(Sorter).Index())
                faces[first + index] = face;
            first = end;
        }
    }

    private void DescribeSizes(ItemInstance die, ItemSaveData item, ProgressionSaveData? preview)
    {
        m_openCount.SetText("BAG_SIDES_OPEN", MadlibBlock.With("CUR", die.NumFaces).AddArg("MAX", die.MaxNumFaces));
        var sizes = die.Template.GetDieLevelMilestoneTable(Session)?.m_milestones ?? [];
        foreach (var (caption, size) in m_groupCaptions.Zip(sizes.Skip(1)))
        {
            bool isOpen = size.m_level <= item.Progress.m_level, isNext = !isOpen && size.m_level <= preview?.m_level;
            caption.SetText(isOpen ? "BAG_SIDES" : "BAG_SIDES_AT_LEVEL",
                MadlibBlock.With("AMT", size.m_numFaces).AddArg("LEVEL", size.m_level + 1));
            caption.Color = Theme.Color(isNext ? "lamp" : "creamSoft");
        }
    }

    /// <summary>Sorts the most important faces first, and unknown ones last.</summary>
    public sealed class PrioritySorter : IComparer<DiceFaceEntry.EntryInitData>
    {
        public int Compare(DiceFaceEntry.EntryInitData? left, DiceFaceEntry.EntryInitData? right) =>
            (right?.DieFace?.SortPriority ?? int.MinValue).CompareTo(left?.DieFace?.SortPriority ?? int.MinValue);
    }
}
