namespace MORV.Shared;

/// <summary>A list of conditions, which an editor opens from a button.</summary>
public sealed class RequirementListButtonAttribute(bool displayIndices = false, int displayIndicesOffset = 1)
    : PolymorphicListButtonAttribute(typeof(Requirement), displayIndices, displayIndicesOffset);

/// <summary>A list of effects, which an editor opens from a button.</summary>
public sealed class ResultListButtonAttribute(bool displayIndices = false, int displayIndicesOffset = 1)
    : PolymorphicListButtonAttribute(typeof(Result), displayIndices, displayIndicesOffset);
