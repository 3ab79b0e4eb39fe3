/// <summary>An authored rule inside a template. It has no id; its <c>"$type"</c> says which kind it is.</summary>
[Tagged]
public abstract class PolymorphicListEntry : IValidatable
{
    public virtual void Check(ContentReport report)
    {
    }
}

/// <summary>An authored part that a template holds in one field.</summary>
public abstract class PolymorphicObject : PolymorphicListEntry;
