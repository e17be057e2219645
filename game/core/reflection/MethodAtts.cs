using System.Reflection;

namespace Tideward.Core;

/// <summary>Gives a non-public method the name under which <see cref="MethodAtts"/> runs it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MethodAttribute(string name) : Attribute
{
    public readonly string name = name;
}

/// <summary>Runs the named methods of one object. Of two methods with one name, that of the derived class counts.</summary>
public class MethodAtts
{
    private readonly object target;
    private readonly Dictionary<string, MethodInfo> methodDict = [];

    public MethodAtts(object target)
    {
        this.target = target;
        var methods = ReflUtils.GetMethods<MethodAttribute>(target.GetType(), BindingFlags.Instance | BindingFlags.NonPublic);
        foreach (var method in methods)
            methodDict[ReflUtils.GetAtt<MethodAttribute>(method, inherit: false)!.name] = method;
    }

    public void Run(string name) => methodDict[name].Invoke(target, BindingFlags.DoNotWrapExceptions, null, null, null);
}
