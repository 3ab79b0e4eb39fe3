/// <summary>A small value inside a template. Its base tells an editor how to lay it out: this one, field by field.</summary>
public abstract class AutoPropertyBase;

/// <summary>All its fields stand on one line.</summary>
public abstract class SingleLineAutoProperty : AutoPropertyBase;

/// <summary>It can be folded away.</summary>
public abstract class FoldoutAutoProperty : AutoPropertyBase;

/// <summary>It can be folded away, and stands in a box.</summary>
public abstract class BoxFoldoutAutoProperty : FoldoutAutoProperty;
