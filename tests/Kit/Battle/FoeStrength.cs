namespace MORV.Tests;

/// <summary>Measures the strength of foes in fifths of a level, which is the smallest step in their tables.</summary>
public static class FoeStrength
{
    private const int A_LEVEL = 5;

    /// <summary>Higher ranks make foes faster, but not stronger.</summary>
    private const int LAST_RANK_WITH_POWER = 2;

    /// <summary>
    /// Returns the strength of foes who match heroes of that level and rank without any gear. With the usual gear, heroes match foes of
    /// their own level.
    /// </summary>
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
