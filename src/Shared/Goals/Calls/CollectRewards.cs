using MORV.Shared;

namespace Platform.GoalsService
{
    /// <summary>Asks for the rewards of a goal.</summary>
    public class GoalUpdateRequestMessage
    {
        public string? GoalID { get; set; }
    }

    /// <summary>An answer of the goals' own calls.</summary>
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

        /// <summary>An answer that changes no goal counts as corrupt.</summary>
        public override bool IsValid() => GoalMods?.HasModifications == true;
    }
}

namespace MORV.Shared
{
    using Platform.GoalsService;

    public sealed class MORVGoalUpdateResponseMessage : GoalUpdateResponseMessage, IHasModifications
    {
        /// <summary>What has changed besides the goals. Their changes stand in the answer itself, and nothing may be applied twice.</summary>
        public InventoryModifyingResponseMessage? Modifications
        {
            get;
            set
            {
                field = value;
                if (value?.GoalMods?.GoalMods is { } goalMods)
                    (GoalMods, value.GoalMods.GoalMods) = (goalMods, null);
            }
        }
    }
}
