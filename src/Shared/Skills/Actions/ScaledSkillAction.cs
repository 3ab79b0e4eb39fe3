namespace MORV.Shared;

/// <summary>An action whose amount is a percentage of one of the caster's stats.</summary>
public abstract class ScaledSkillAction : SkillAction
{
    public const string STAT_GDS_NAME = "param1";
    public const string SCALAR_GDS_NAME = "param2";

    [TemplateIDField(typeof(StatTemplate)), DataSheetField(STAT_GDS_NAME)] private readonly int m_statTID;

    /// <summary>The percentage of the stat, by level.</summary>
    [DataSheetField(SCALAR_GDS_NAME)] private readonly List<float> m_scalarList = [];

    [JsonIgnore] private SkillInstanceEventData? m_eventData;

    public int StatTID => m_statTID;

    public float GetScalar(ProgressionSaveData? progress) => m_scalarList.AtLevel(progress);

    public virtual SkillInstanceEventData CreateEventData() => new(m_statTID, ignoreDefPerc: 0, percentage: 0, numericChange: 0);

    public override void FillArgsDict(SkillTextArgs args)
    {
        base.FillArgsDict(args);
        args.AddTemplate(STAT_GDS_NAME, m_statTID);
        args.Add(SCALAR_GDS_NAME, GetScalar(args.Progress));
    }

    /// <summary>
    /// Adds the action's values to the participant until the result is disposed. Does nothing if an outer action has already added its own.
    /// </summary>
    protected EventDataScope AddEventData(SkillActionInstanceInfo context) =>
        context.Participant.GetDataByType<SkillInstanceEventData>() == null
            ? new EventDataScope(context.Participant, m_eventData ??= CreateEventData())
            : default;

    /// <summary>Evaluates the equation for a description, without a target. Returns null if there are no fighters for the action.</summary>
    protected float? EvaluateForDescription(SkillActionInstanceInfo context, SkillEquationComponent? equation) =>
        context.CurrentTargets?.GetTargetsCount(ActionTarget) > 0 ? equation.Evaluate(this, context, target: null) : null;
}
