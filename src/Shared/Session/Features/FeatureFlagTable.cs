using System.Reflection;

namespace MORV.Shared;

/// <summary>Marks a feature flag that content can refer to by name.</summary>
[MeansImplicitUse]
[AttributeUsage(AttributeTargets.Property)]
public sealed class FeatureFlagAttribute : Attribute;

/// <summary>The feature flags of settings, session and service, by their property names.</summary>
public sealed class FeatureFlagTable
{
    private readonly Dictionary<string, Func<bool>> m_flags = [];

    public FeatureFlagTable(GameSession session)
    {
        AddFlagsOf(() => session.GameSettings);
        AddFlagsOf(() => session);
        AddFlagsOf(() => session.CMAControlledFeatures);
    }

    /// <summary>Features without a flag are always enabled.</summary>
    public bool IsFeatureEnabled(string? name) => name is null || !m_flags.TryGetValue(name, out var flag) || flag();

    /// <param name="owner">Called for every query, because settings are replaced when the player's segments change.</param>
    private void AddFlagsOf<T>(Func<T> owner)
    {
        foreach (var property in typeof(T).GetProperties().Where(property => property.IsDefined(typeof(FeatureFlagAttribute))))
            m_flags[property.Name] = () => property.GetValue(owner()) is not false;
    }
}
