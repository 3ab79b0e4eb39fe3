using System.Reflection;

namespace MORV.Tests;

/// <summary>Every class of templates has an export name, by which reports distinguish them.</summary>
internal sealed class TemplatesAreExported : IContentRule
{
    public void Check(ContentLibrary content, ContentReport report)
    {
        var owners = new Dictionary<string, Type>();
        foreach (var template in content.All<TemplateObject>().DistinctBy(template => template.GetType()))
        {
            var owner = template.GetType();
            while (owner is not null && !owner.IsDefined(typeof(CreateETLObjectTypeAttribute), inherit: false))
                owner = owner.BaseType;
            if (owner?.GetCustomAttribute<CreateETLObjectTypeAttribute>()?.ObjectType is not { } name)
                report.Error(template.ContentPath, $"{template.GetType().Name} needs [CreateETLObjectType]");
            else if (!owners.TryAdd(name, owner) && owners[name] != owner)
                report.Error(template.ContentPath, $"{owner.Name} and {owners[name].Name} are both exported as \"{name}\"");
        }
    }
}
