using System.Globalization;

namespace Engine;

/// <summary>A transition between two states, such as "Hidden, Closing > Opening: bShow &amp; nStyle = 2".</summary>
internal sealed class StateTransition
{
    /// <summary>The states that it can start from; null for any.</summary>
    private readonly HashSet<StateFile>? m_from;

    private readonly List<Condition> m_conditions;

    private StateTransition(HashSet<StateFile>? from, StateFile to, List<Condition> conditions)
    {
        m_from = from;
        To = to;
        m_conditions = conditions;
    }

    private enum Test { IsSet, IsNotSet, Equals, Above, Below }

    public StateFile To { get; }

    public static StateTransition Parse(string text, Func<string, StateFile> state, AnimatorFile animator)
    {
        var colon = text.IndexOf(':');
        var way = (colon < 0 ? text : text[..colon]).Split('>', StringSplitOptions.TrimEntries);
        if (way.Length != 2)
            throw new InvalidDataException($"\"{text}\": write \"Here > There: condition\"");
        var from = way[0] == "*" ? null : way[0].Split(',', StringSplitOptions.TrimEntries).Select(state).ToHashSet();
        var conditions = colon < 0 ? [] : text[(colon + 1)..].Split('&', StringSplitOptions.TrimEntries).Select(one => Condition.Parse(one, text, animator)).ToList();
        return new(from, state(way[1]), conditions);
    }

    public bool IsDue(StateFile now, float[] values)
    {
        // A transition from any state doesn't restart its own target in every frame. Only a trigger can do that.
        if (m_from is null ? now == To && !m_conditions.Exists(condition => condition.IsTrigger) : !m_from.Contains(now))
            return false;
        foreach (var condition in m_conditions)
        {
            if (!condition.Holds(values))
                return false;
        }
        return true;
    }

    public void UseTriggers(float[] values)
    {
        foreach (var condition in m_conditions)
        {
            if (condition.IsTrigger)
                values[condition.Parameter] = 0;
        }
    }

    private sealed record Condition(int Parameter, bool IsTrigger, Test Test, float Value)
    {
        public static Condition Parse(string text, string whole, AnimatorFile animator)
        {
            var test = text.Contains('=') ? Test.Equals : text.Contains('>') ? Test.Above : text.Contains('<') ? Test.Below : text.StartsWith('!') ? Test.IsNotSet : Test.IsSet;
            var parts = text.TrimStart('!').Split(['=', '>', '<'], StringSplitOptions.TrimEntries);
            if (!animator.Index.TryGetValue(parts[0], out var parameter))
                throw new InvalidDataException($"\"{whole}\": there is no parameter \"{parts[0]}\"{Spelling.Hint(parts[0], animator.Index.Keys)}");
            return new(parameter, animator.Parameters[parameter].Kind == AnimatorParameterKind.Trigger, test, parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : 0);
        }

        public bool Holds(float[] values) => Test switch
        {
            Test.IsSet => values[Parameter] != 0,
            Test.IsNotSet => values[Parameter] == 0,
            Test.Equals => values[Parameter] == Value,
            Test.Above => values[Parameter] > Value,
            _ => values[Parameter] < Value,
        };
    }
}
