using System.Reflection;

namespace MORV.Shared;

/// <summary>Marks a switch that content can name.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FeatureFlagAttribute : Attribute;

/// <summary>The switches of settings, session and service, by the names of their properties.</summary>
public sealed class FeatureFlagTable
{
    private readonly Dictionary<string, Func<bool>> m_flags = [];

    public FeatureFlagTable(GameSession session)
    {
        Enter(() => session.GameSettings);
        Enter(() => session);
        Enter(() => session.CMAControlledFeatures);
    }

    /// <summary>What has no switch is on.</summary>
    public bool IsFeatureEnabled(string? name) => name is null || !m_flags.TryGetValue(name, out var flag) || flag();

    /// <param name="owner">Asked each time: settings are replaced when the player's segments change.</param>
    private void Enter<T>(Func<T> owner)
    {
        foreach (var property in typeof(T).GetProperties().Where(property => property.IsDefined(typeof(FeatureFlagAttribute))))
            m_flags[property.Name] = () => property.GetValue(owner()) is not false;
    }
}
