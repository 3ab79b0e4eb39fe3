namespace MORV.Shared;

/// <summary>Reads the values that a skill has for each of its levels.</summary>
public static class PerLevel
{
    /// <summary>The entry of the progression's level; the last entry serves every higher level.</summary>
    public static T AtLevel<T>(this List<T> values, ProgressionSaveData? progress, T otherwise = default) where T : struct
    {
        var level = progress?.m_level ?? 0;
        return values.Count == 0 || level < 0 ? otherwise : values[Math.Min(level, values.Count - 1)];
    }
}
