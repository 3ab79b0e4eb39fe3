namespace MORV.Shared;

/// <summary>Draws the faces of a combat die. There is a group of faces for each size that the die can have.</summary>
public sealed class CombatDieGenerator : PolymorphicObject
{
    [ReorderableListField] public List<CombatDieFaceGroup> m_groups = [];

    /// <summary>Adds the groups that the die still needs for this number of faces. Its existing faces never change.</summary>
    /// <param name="available">The faces of the die's type, the weakest first.</param>
    public void Generate(List<int> faces, int numFaces, List<DieFaceEntry> available, GameSession session, RNGContainer rng)
    {
        var first = 0;
        foreach (var group in m_groups)
        {
            if (first < numFaces && first >= faces.Count)
                group.Fill(faces, first, available, session, rng);
            first += group.m_numFaces;
        }
    }

    public override void Check(ContentReport report)
    {
        foreach (var group in m_groups.Where(group => group.Entries.Sum(entry => entry.m_minCount) > group.m_numFaces))
            report.Error(
                group, nameof(group.m_faces), $"the minimum counts add up to more than the group's {group.m_numFaces} faces");
    }
}

/// <summary>A number of faces that are drawn together, with a minimum and a maximum for each type.</summary>
public sealed class CombatDieFaceGroup : AutoPropertyBase
{
    public int m_numFaces;
    public WeightedList m_faces = [];

    public IEnumerable<DieFaceMinMaxEntry> Entries => m_faces.OfType<DieFaceMinMaxEntry>();

    internal void Fill(List<int> faces, int first, List<DieFaceEntry> available, GameSession session, RNGContainer rng)
    {
        int FaceOf(DieFaceMinMaxEntry? entry) =>
            available.Find(face => face.m_faceLabelTID == entry?.m_faceLabelTID)?.m_faceTypeTID ?? 0;

        var end = first + m_numFaces;
        faces.AddRange(Enumerable.Repeat(0, end - faces.Count));

        var place = first;
        var sure = Entries.SelectMany(entry => Enumerable.Repeat(FaceOf(entry), entry.m_minCount));
        foreach (var face in sure.Where(face => face != 0).Take(m_numFaces))
            faces[place++] = face;

        // The entries count the faces placed so far in this list, and are no longer drawn once they have reached their maximum.
        var participant = new EventParticipant(session, new GeneratedDieFaceData(faces, available, first, end - 1));
        for (; place < end; place++)
        {
            var drawn = FaceOf(rng.Roll<DieFaceMinMaxEntry>(m_faces, participant));
            faces[place] = drawn != 0 ? drawn : available[0].m_faceTypeTID;
        }
    }
}

/// <summary>How likely a type of face is in a group, with its minimum and maximum number.</summary>
public sealed class DieFaceMinMaxEntry : WeightedList.Entry
{
    [TemplateIDField(typeof(CombatDieFaceLabelDescriptor), Required = true)] public int m_faceLabelTID;
    public int m_minCount;
    public int m_maxCount;

    public override bool IsAvailable(EventParticipant participant) =>
        base.IsAvailable(participant)
        && (participant.GetDataByType<GeneratedDieFaceData>()?.GetFaceTypeCount(m_faceLabelTID) ?? -1) < m_maxCount;
}
