namespace MORV.Shared;

/// <summary>A node of a talent tree that a hero owns. Two records are equal if they refer to the same node.</summary>
public sealed class TalentSaveData : IEquatable<TalentSaveData>
{
    public int m_talentTreeTID;
    public int m_nodeIndex;

    /// <summary>Stored so that a reset refunds the points that were paid, even if the price has changed since.</summary>
    public List<SKUAmount> m_costsPaid = [];

    public TalentSaveData() { }

    public TalentSaveData(int talentTreeTID, int nodeIndex, IEnumerable<SKUAmount>? costsPaid = null)
    {
        m_talentTreeTID = talentTreeTID;
        m_nodeIndex = nodeIndex;
        m_costsPaid = [.. costsPaid ?? []];
    }

    public TalentTemplate? GetTemplate(AssetLoader loader) =>
        loader.LoadAsset<TalentTemplate>(
            loader.LoadAsset<TalentTreeTemplate>(m_talentTreeTID)?.GetNode(m_nodeIndex)?.m_talentTID ?? 0);

    public bool Equals(TalentSaveData? other) => m_talentTreeTID == other?.m_talentTreeTID && m_nodeIndex == other.m_nodeIndex;

    public override bool Equals(object? obj) => Equals(obj as TalentSaveData);

    public override int GetHashCode() => HashCode.Combine(m_talentTreeTID, m_nodeIndex);
}
