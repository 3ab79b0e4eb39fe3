using VariableType = MORV.Shared.SerializedAnimationTrigger.VariableType;

namespace MORV.Client;

/// <summary>Brings authored parameter values to animators.</summary>
public static class SerializedAnimationTrigger_Extension
{
    extension(SerializedAnimationTrigger)
    {
        /// <param name="forReset">A trigger is taken back instead of set; other kinds are set all the same.</param>
        public static void SetAnimationTrigger(SerializedAnimationTrigger? triggerInfo, Animator? animator, bool forReset = false)
        {
            if (triggerInfo is not { VarName: { Length: > 0 } name } || animator is null)
                return;
            switch (triggerInfo.VarType)
            {
                case VariableType.Trigger when forReset: animator.ResetTrigger(name); break;
                case VariableType.Trigger: animator.SetTrigger(name); break;
                case VariableType.Int: animator.SetInteger(name, triggerInfo.IntVarValue); break;
                case VariableType.Float: animator.SetFloat(name, triggerInfo.FloatVarValue); break;
                case VariableType.Bool: animator.SetBool(name, triggerInfo.BoolVarValue); break;
            }
        }

        /// <summary>What puts the parameter back to the value that it has now.</summary>
        public static SerializedAnimationTrigger? GetInverseTrigger(SerializedAnimationTrigger? triggerInfo, Animator? animator) =>
            triggerInfo is not { VarName: { Length: > 0 } name } ? null : triggerInfo.VarType switch
            {
                VariableType.Int => new(triggerInfo) { m_intVarValue = animator?.GetInteger(name) ?? 0 },
                VariableType.Float => new(triggerInfo) { m_floatVarValue = animator?.GetFloat(name) ?? 0 },
                VariableType.Bool => new(triggerInfo) { m_boolVarValue = animator?.GetBool(name) ?? false },
                _ => new(triggerInfo),
            };

        public static void ApplyAnimationTriggers(IEnumerable<SerializedAnimationTrigger> list, Animator? animator)
        {
            foreach (var triggerInfo in list)
                SerializedAnimationTrigger.SetAnimationTrigger(triggerInfo, animator);
        }
    }
}
