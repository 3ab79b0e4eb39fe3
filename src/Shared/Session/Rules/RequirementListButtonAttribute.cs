namespace MORV.Shared;

/// <summary>Marks a list of requirements that an editor opens with a button.</summary>
public sealed class RequirementListButtonAttribute(bool displayIndices = false, int displayIndicesOffset = 1)
    : PolymorphicListButtonAttribute(typeof(Requirement), displayIndices, displayIndicesOffset);

/// <summary>Marks a list of results that an editor opens with a button.</summary>
public sealed class ResultListButtonAttribute(bool displayIndices = false, int displayIndicesOffset = 1)
    : PolymorphicListButtonAttribute(typeof(Result), displayIndices, displayIndicesOffset);
