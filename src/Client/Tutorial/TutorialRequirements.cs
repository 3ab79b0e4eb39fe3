namespace MORV.Client;

/// <summary>A screen is open.</summary>
public sealed class UIOpenRequirement : Requirement
{
    [TemplateIDField(Required = true)] private readonly int m_nTID;

    /// <summary>Not before it has slid in.</summary>
    private readonly bool m_waitForAnimation = true;

    /// <summary>For a screen beside the table: nothing may lie on both. A note at the edge doesn't count, nor that the game waits.</summary>
    private readonly bool m_uncovered;

    public override bool ValidateRequirement(EventParticipant participant) => GameManager.IsUsable;

    public override bool TestRequirement(EventParticipant participant) =>
        m_nTID != tid.NULL && UIManager.HasInstance && UIManager.Instance.GetUI(m_nTID) is { } screen
            && (!m_waitForAnimation || screen.State == UIState.Open)
            && !(m_uncovered && UIManager.Instance.IsTableBlocked);
}

/// <summary>A named element can be seen.</summary>
public sealed class UIElementEnabledRequirement : Requirement
{
    private readonly string m_objectName = "";

    public string ObjectName => m_objectName;

    public override bool ValidateRequirement(EventParticipant participant) => GameManager.IsUsable;

    public override bool TestRequirement(EventParticipant participant) => NamedObject.GetNamedObject(m_objectName) is not null;
}
