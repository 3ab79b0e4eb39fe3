namespace MORV.Shared;

/// <summary>Draws the faces of a combat die, one group of faces for each size that it grows to.</summary>
public sealed class CombatDieGenerator : PolymorphicObject
{
    [ReorderableListField] public List<CombatDieFaceGroup> m_groups = [];

    /// <summary>Adds the groups that the die still lacks for so many faces. What it has never changes.</summary>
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
                group, nameof(group.m_faces), $"the least counts add up to more than the group's {group.m_numFaces} faces");
    }
}

/// <summary>Some faces that are drawn together, with the least and the most of each kind among them.</summary>
public sealed class CombatDieFaceGroup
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

        // The entries count what is placed so far in this very list, and drop out at their maximum.
        var participant = new EventParticipant(session, new GeneratedDieFaceData(faces, available, first, end - 1));
        for (; place < end; place++)
        {
            var drawn = FaceOf(rng.Roll<DieFaceMinMaxEntry>(m_faces, participant));
            faces[place] = drawn != 0 ? drawn : available[0].m_faceTypeTID;
        }
    }
}

/// <summary>How likely a kind of face is in a group, and how often it must and may stand there.</summary>
public sealed class DieFaceMinMaxEntry : WeightedList.Entry
{
    [TemplateIDField(typeof(CombatDieFaceLabelDescriptor), Required = true)] public int m_faceLabelTID;
    public int m_minCount;
    public int m_maxCount;

    public override bool IsAvailable(EventParticipant participant) =>
        base.IsAvailable(participant)
        && (participant.GetDataByType<GeneratedDieFaceData>()?.GetFaceTypeCount(m_faceLabelTID) ?? -1) < m_maxCount;
}
