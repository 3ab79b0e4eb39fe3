namespace MORV.Client;

public partial class AlertItem
{
    /// <summary>
    /// Alerts that switch on the same mark. A layout writes "Locked: CombatantCanUnlock, SummonAvailable > star": the group's name, its
    /// alerts, and the element to show. The name and the element are optional; the default element is "seal".
    /// </summary>
    public sealed class Group(string name, List<string> alerts, string rootName = Group.SEAL) : AutoPropertyBase
    {
        private const string SEAL = "seal";

        private static readonly HashSet<string> sm_knownAlerts =
            [.. AlertHandler.FindDerivedAlertHandlers().Select(type => ((AlertHandler)Activator.CreateInstance(type)!).AlertName)];

        private readonly string m_name = name;

        [AlertType] private readonly List<string> m_alerts = alerts;

        private Box? m_alertRoot;

        public string Name => m_name;

        public IReadOnlyList<string> Alerts => m_alerts;

        /// <summary>The element to show. Null until the badge is created.</summary>
        public Box? AlertRoot => m_alertRoot;

        /// <summary>Parses a group as layouts write it. Returns null, which the layout reports, if an alert has no handler.</summary>
        public static Group? Parse(string text)
        {
            var named = text.Split(':', 2, StringSplitOptions.TrimEntries);
            var rooted = named[^1].Split('>', 2, StringSplitOptions.TrimEntries);
            List<string> alerts = [.. rooted[0].Split(',', StringSplitOptions.TrimEntries)];
            return alerts.TrueForAll(sm_knownAlerts.Contains)
                ? new(named.Length > 1 ? named[0] : "", alerts, rooted.Length > 1 ? rooted[1] : SEAL)
                : null;
        }

        /// <summary>Creates the badge's own copy of this group. Copies of a layout share their groups, but each has its own root element.</summary>
        internal Group On(AlertItem badge) => new(m_name, m_alerts, rootName) { m_alertRoot = badge.Owner.Find(rootName)?.Box };
    }
}

/// <summary>Marks a list of alert names.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AlertTypeAttribute : Attribute;
