namespace MORV.Client;

/// <summary>Waits until the player clicks one of these elements. Nothing else is blocked meanwhile.</summary>
public sealed class NamedButtonListenAction : StatefulAction
{
    private readonly List<string> m_objectNames = [];
    [NonSerialized] private readonly List<TappableElement> m_found = [];

    /// <summary>If there is only one button, Space and Enter press it as well.</summary>
    [NonSerialized] private CoreButton? m_withKey;

    [NonSerialized] private ActionSequence? m_sequence;
    [NonSerialized] private bool m_buttonHit;

    public IEnumerable<string> ObjectNames => m_objectNames.Where(name => name != "");

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        foreach (var name in ObjectNames)
        {
            if (!TappableActions.CanTap(this, name, out failReason))
                return false;
        }
        failReason = "";
        return true;
    }

    public override bool StartAction(EventParticipant participant)
    {
        m_buttonHit = false;
        m_sequence = SequenceOf(participant);
        foreach (var name in ObjectNames)
        {
            if (NamedObject.GetNamedObject(name) is not { } element)
            {
                LogError(participant, $"Cannot find {name}");
                return false;
            }
            if (TappableElement.Listen(element, () => OnButtonClicked(name)) is not { } found)
            {
                LogError(participant, $"{name} has no Button or Toggle");
                return false;
            }
            Add(found);
        }
        if (m_found is [{ Target: CoreButton { Shortcut: Key.None } button }])
            (m_withKey = button).Shortcut = Key.Space;
        return true;
    }

    public override ActionResult CheckResult(EventParticipant participant) => m_buttonHit ? ActionResult.Succeeded : ActionResult.InProgress;

    public override void CleanUp(EventParticipant participant)
    {
        m_found.ForEach(found => found.StopListening());
        m_found.Clear();
        m_withKey.OrNone()?.Shortcut = Key.None;
        m_withKey = null;
        m_sequence = null;
        m_buttonHit = false;
    }

    public void OnButtonClicked(string name)
    {
        if (!m_buttonHit)
            TappableActions.Report(m_sequence, name);
        m_buttonHit = true;
    }

    /// <summary>An element that was found by two names is only used once, with the first name.</summary>
    private void Add(TappableElement found)
    {
        if (m_found.Exists(other => other.Target == found.Target))
            found.StopListening();
        else
            m_found.Add(found);
    }
}
