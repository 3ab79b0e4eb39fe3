using MORV.Shared;

namespace Platform.GoalsService
{
    /// <summary>Requests the rewards of a goal.</summary>
    public class GoalUpdateRequestMessage
    {
        public string? GoalID { get; set; }
    }

    /// <summary>The response to a call of the goal service.</summary>
    public abstract class GoalServiceResponse : IRefusable
    {
        public GoalServiceErrorCode ErrorCode { get; set; }

        Enum? IRefusable.RefusedWith => ErrorCode == GoalServiceErrorCode.None ? null : ErrorCode;

        public virtual bool IsValid() => false;

        void IRefusable.Refuse(Enum code) => ErrorCode = code as GoalServiceErrorCode? ?? GoalServiceErrorCode.MessageCorruped;
    }

    public class GoalUpdateResponseMessage : GoalServiceResponse
    {
        public GoalModificationSet? GoalMods { get; set; }

        /// <summary>A response without changes to goals counts as corrupt.</summary>
        public override bool IsValid() => GoalMods?.HasModifications == true;
    }
}

namespace MORV.Shared
{
    using Platform.GoalsService;

    public sealed class MORVGoalUpdateResponseMessage : GoalUpdateResponseMessage, IHasModifications
    {
        /// <summary>Changes to anything but goals. The goal changes are in the response itself, and nothing may be applied twice.</summary>
        public InventoryModifyingResponseMessage? Modifications
        {
            get;
            set
            {
                field = value;
                if (value?.GoalMods?.GoalMods is { } goalMods)
                {
                    GoalMods = goalMods;
                    value.GoalMods.GoalMods = null;
                }
            }
        }
    }
}
