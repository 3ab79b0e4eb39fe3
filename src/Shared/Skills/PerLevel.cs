namespace MORV.Shared;

/// <summary>Reads the values that a skill has for each of its levels.</summary>
public static class PerLevel
{
    /// <summary>Returns the entry for the progression's level. The last entry is used for all higher levels.</summary>
    public static T AtLevel<T>(this List<T> values, ProgressionSaveData? progress, T otherwise = default) where T : struct
    {
        var level = progress?.m_level ?? 0;
        return values.Count == 0 || level < 0 ? otherwise : values[Math.Min(level, values.Count - 1)];
    }
}
