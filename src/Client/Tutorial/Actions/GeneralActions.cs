namespace MORV.Client;

/// <summary>Waits for a number of seconds in game time.</summary>
public sealed class TimedDelayAction : StatefulAction
{
    private readonly float m_timeDuration;
    [NonSerialized] private double m_startTime;

    public override bool StartAction(EventParticipant participant)
    {
        m_startTime = Clock.Now;
        return true;
    }

    public override ActionResult CheckResult(EventParticipant participant) =>
        Clock.Now - m_startTime >= m_timeDuration ? ActionResult.Succeeded : ActionResult.InProgress;

    public override void CleanUp(EventParticipant participant) => m_startTime = 0;
}

public sealed class PlaySoundAction : StatefulAction
{
    private readonly SpecificSoundGroup m_soundToPlay = new();

    public override bool StartAction(EventParticipant participant)
    {
        if (m_soundToPlay.GroupName != "")
            m_soundToPlay.Play();
        return true;
    }
}

public sealed class FireAudioEventAction : StatefulAction
{
    private readonly string m_eventName = "";

    public override bool StartAction(EventParticipant participant)
    {
        AudioManager.OrNone?.FireEvent(m_eventName);
        return true;
    }
}

/// <summary>Reports to analytics how far the player has come in a tutorial.</summary>
public sealed class SendAnalyticAction : StatefulAction
{
    private readonly string m_actionName = "";

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = TutorialServiceManager.ShuttingDown ? AddTypeName("Tutorial system not initialized")
            : TutorialServiceManager.Instance.ActiveTutorial is null ? AddTypeName("no active tutorial")
            : m_actionName == "" ? AddTypeName("action name not specified")
            : "";
        return failReason == "";
    }

    public override bool StartAction(EventParticipant participant)
    {
        GameManager.Analytics.SubmitTutorialProgress(SequenceOf(participant)?.TID ?? tid.NULL, "custom", m_actionName);
        return true;
    }
}

/// <summary>Puts one hero first in every list of heroes, until the library is closed.</summary>
public sealed class ForceCharacterLibrarySortPriorityAction : StatefulAction
{
    [TemplateIDField(typeof(CombatantTemplate))] private readonly int m_tid;

    public override bool StartAction(EventParticipant participant)
    {
        CharacterInventoryPanel.TutorialSortOverride = m_tid;
        return true;
    }
}

/// <summary>Puts the items of one template first in every list of items, until the library of heroes is closed.</summary>
public sealed class ForceInventorySortPriorityAction : StatefulAction
{
    [TemplateIDField(typeof(InventoryItemTemplate))] private readonly int m_tid;

    public override bool StartAction(EventParticipant participant)
    {
        InventoryPanel.TutorialSortOverride = m_tid;
        return true;
    }
}
