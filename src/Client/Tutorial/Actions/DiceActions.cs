namespace MORV.Client;

/// <summary>Decides the next throw of a battle.</summary>
public sealed class ForceClientDiceRollAction : OverlayAction
{
    [ReorderableListField] private readonly List<DieRollData> m_forcedRolls = [];

    public IReadOnlyList<DieRollData> ForcedRolls => m_forcedRolls;

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) =>
        StartsIf(!DiceVisualizationManager.ShuttingDown, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        DiceVisualizationManager.Instance.ForceDiceRolls(m_forcedRolls.ConvertAll(roll =>
            new ForcedDieRollEntry { m_dieIndex = roll.DieIndex, m_faceIndex = roll.FaceIndex, m_faceType = roll.FaceType }));
        return true;
    }

    /// <summary>One that wasn't thrown by now falls as it likes.</summary>
    public override void CleanUp(EventParticipant participant)
    {
        if (DiceVisualizationManager.IsUsable)
            DiceVisualizationManager.Instance.ClearForcedRolls();
    }

    /// <summary>What one die of the set shows.</summary>
    public sealed class DieRollData
    {
        private readonly int m_dieIndex;

        /// <summary>Negative: any face of the type.</summary>
        private readonly int m_faceIndex = -1;

        [TemplateIDField(typeof(DieFaceDescriptor))] private readonly int m_faceType;

        public int DieIndex => m_dieIndex;

        public int FaceIndex => m_faceIndex;

        public int FaceType => m_faceType;
    }
}

/// <summary>Asks the service for throws that it has decided beforehand, as long as the action runs.</summary>
public sealed class ForceServiceDiceRollAction : OverlayAction
{
    /// <summary>The names under which the service keeps them.</summary>
    private readonly string[] m_forcedRolls = [];

    public IReadOnlyList<string> ForcedRolls => m_forcedRolls;

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = m_forcedRolls.Length == 0 ? "ForcedServiceDieRoll has no name specified" : "";
        return m_forcedRolls.Length > 0 && !DiceVisualizationManager.ShuttingDown;
    }

    public override bool StartAction(EventParticipant participant)
    {
        DiceVisualizationManager.Instance.SetNextServiceForcedDiceRolls(m_forcedRolls, clearOnUse: false);
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        if (DiceVisualizationManager.IsUsable)
            DiceVisualizationManager.Instance.SetNextServiceForcedDiceRolls(null, clearOnUse: false);
    }
}

/// <summary>Holds the thrown dice on the table, to be read.</summary>
public sealed class FreezeOnDiceOutcomeAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override bool StartAction(EventParticipant participant)
    {
        if (!IsGameManagerUsable || DiceVisualizationManager.ShuttingDown)
            return false;
        DiceVisualizationManager.Instance.PauseOnOutcome = true;
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        if (DiceVisualizationManager.IsUsable)
            DiceVisualizationManager.Instance.PauseOnOutcome = false;
    }
}
