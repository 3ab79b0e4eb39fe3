/// <summary>A small value inside a template. Its base class tells an editor how to show it; here, one field after the other.</summary>
public abstract class AutoPropertyBase;

/// <summary>An editor shows all fields on one line.</summary>
public abstract class SingleLineAutoProperty : AutoPropertyBase;

/// <summary>An editor can collapse it.</summary>
public abstract class FoldoutAutoProperty : AutoPropertyBase;

/// <summary>An editor can collapse it, and shows it in a box.</summary>
public abstract class BoxFoldoutAutoProperty : FoldoutAutoProperty;
