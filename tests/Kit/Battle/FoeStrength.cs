namespace MORV.Tests;

/// <summary>How strong foes are, in fifths of a level: their tables know no smaller step.</summary>
public static class FoeStrength
{
    private const int A_LEVEL = 5;

    /// <summary>Higher ranks make foes quicker, and no stronger.</summary>
    private const int LAST_RANK_WITH_POWER = 2;

    /// <summary>A match for heroes of that level and rank who wear nothing. Those who wear what is usual meet foes of their own level.</summary>
    public static SerializedProgressionState ForBareHeroes(int level, int rank)
    {
        var foes = new SerializedProgressionState { m_heroRank = rank };
        foes.SetFifths(2 * level + 2 * A_LEVEL * Math.Max(0, rank - LAST_RANK_WITH_POWER));
        return foes;
    }

    public static int GetFifths(this SerializedProgressionState foes) => A_LEVEL * foes.m_level + foes.m_xp;

    public static void SetFifths(this SerializedProgressionState foes, int fifths)
    {
        foes.m_level = (fifths + A_LEVEL / 2) / A_LEVEL;
        foes.m_xp = fifths - A_LEVEL * foes.m_level;
    }
}
