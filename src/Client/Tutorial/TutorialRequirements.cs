namespace MORV.Client;

/// <summary>Requires that a certain screen is open.</summary>
public sealed class UIOpenRequirement : Requirement
{
    [TemplateIDField(Required = true)] private readonly int m_nTID;

    /// <summary>Whether the screen must have finished its opening animation.</summary>
    private readonly bool m_waitForAnimation = true;

    /// <summary>Whether no other screen may cover the table. Ignores notes at the edge and waiting for the service.</summary>
    private readonly bool m_uncovered;

    public override bool ValidateRequirement(EventParticipant participant) => GameManager.IsUsable;

    public override bool TestRequirement(EventParticipant participant) =>
        m_nTID != tid.NULL && UIManager.HasInstance && UIManager.Instance.GetUI(m_nTID) is { } screen
            && (!m_waitForAnimation || screen.State == UIState.Open)
            && !(m_uncovered && UIManager.Instance.IsTableBlocked);
}

/// <summary>Requires that a named element is visible.</summary>
public sealed class UIElementEnabledRequirement : Requirement
{
    private readonly string m_objectName = "";

    public string ObjectName => m_objectName;

    public override bool ValidateRequirement(EventParticipant participant) => GameManager.IsUsable;

    public override bool TestRequirement(EventParticipant participant) => NamedObject.GetNamedObject(m_objectName) is not null;
}
