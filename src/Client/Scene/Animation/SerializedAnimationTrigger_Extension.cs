using VariableType = MORV.Shared.SerializedAnimationTrigger.VariableType;

namespace MORV.Client;

/// <summary>Applies authored parameter values to animators.</summary>
public static class SerializedAnimationTrigger_Extension
{
    extension(SerializedAnimationTrigger)
    {
        /// <param name="forReset">Whether to reset a trigger instead of setting it. Parameters of other kinds are set either way.</param>
        public static void SetAnimationTrigger(SerializedAnimationTrigger? triggerInfo, Animator? animator, bool forReset = false)
        {
            if (triggerInfo is not { VarName: { Length: > 0 } name })
                return;
            switch (triggerInfo.VarType)
            {
                case VariableType.Trigger when forReset: UIUtils.ResetTrigger(animator, name); break;
                case VariableType.Trigger: UIUtils.SetTrigger(animator, name); break;
                case VariableType.Int: UIUtils.SetInteger(animator, name, triggerInfo.IntVarValue); break;
                case VariableType.Float: UIUtils.SetFloat(animator, name, triggerInfo.FloatVarValue); break;
                case VariableType.Bool: UIUtils.SetBool(animator, name, triggerInfo.BoolVarValue); break;
            }
        }

        /// <summary>Returns the change that sets the parameter back to its present value.</summary>
        public static SerializedAnimationTrigger? GetInverseTrigger(SerializedAnimationTrigger? triggerInfo, Animator? animator) =>
            triggerInfo is not { VarName: { Length: > 0 } name } ? null : triggerInfo.VarType switch
            {
                VariableType.Int => new(triggerInfo) { m_intVarValue = UIUtils.GetInteger(animator, name) },
                VariableType.Float => new(triggerInfo) { m_floatVarValue = UIUtils.GetFloat(animator, name) },
                VariableType.Bool => new(triggerInfo) { m_boolVarValue = UIUtils.GetBool(animator, name) },
                _ => new(triggerInfo),
            };

        [PublicAPI]
        public static void ApplyAnimationTriggers(IEnumerable<SerializedAnimationTrigger> list, Animator? animator)
        {
            foreach (var triggerInfo in list)
                SerializedAnimationTrigger.SetAnimationTrigger(triggerInfo, animator);
        }
    }
}
