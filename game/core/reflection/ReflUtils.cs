using System.Reflection;

namespace Tideward.Core;

/// <summary>Lists the members of a class in the one order that files rely on: base class first, then as declared.</summary>
public static class ReflUtils
{
    public const BindingFlags PublicInstance = BindingFlags.Public | BindingFlags.Instance;

    /// <summary>Finds any class of the program. Names from files or the network go through <see cref="GetDataType"/>.</summary>
    public static Type? GetType(string fullName) =>
        AppDomain.CurrentDomain.GetAssemblies()
            .OrderBy(assembly => assembly.GetName().Name, StringComparer.Ordinal)
            .Select(assembly => assembly.GetType(fullName))
            .FirstOrDefault(type => type is not null);

    /// <summary>Finds a class that outside text may name: a serializable one, of the game or beside the declared type.</summary>
    public static Type? GetDataType(string fullName, Type declared)
    {
        var homes = TypeCatalog.BuiltOn(typeof(ReflUtils).Assembly);
        if (declared.Assembly != typeof(object).Assembly)
            homes = [.. homes.Append(declared.Assembly).Distinct()];
        return homes.SelectMany(assembly => assembly.GetTypes()).FirstOrDefault(type =>
            type.FullName == fullName && type.IsDefined(typeof(SerializableAttribute), false) && type.IsAssignableTo(declared));
    }

    public static Attribute? GetAtt(MemberInfo member, Type attribute, bool inherit) =>
        Attribute.GetCustomAttributes(member, attribute, inherit).FirstOrDefault();

    public static T? GetAtt<T>(MemberInfo member, bool inherit) where T : Attribute => (T?)GetAtt(member, typeof(T), inherit);

    public static FieldInfo[] GetFields(Type type, BindingFlags filter) => InOrder(type.GetFields(filter));
    public static MethodInfo[] GetMethods(Type type, BindingFlags filter) => InOrder(type.GetMethods(filter));
    public static MemberInfo[] GetMembers(Type type, BindingFlags filter) => InOrder(type.GetMembers(filter));

    public static FieldInfo[] GetFields(Type type, Type mark, BindingFlags filter) => Marked(GetFields(type, filter), mark);
    public static MethodInfo[] GetMethods(Type type, Type mark, BindingFlags filter) => Marked(GetMethods(type, filter), mark);
    public static MemberInfo[] GetMembers(Type type, Type mark, BindingFlags filter) => Marked(GetMembers(type, filter), mark);

    public static FieldInfo[] GetFields<T>(Type type, BindingFlags filter) => GetFields(type, typeof(T), filter);
    public static MethodInfo[] GetMethods<T>(Type type, BindingFlags filter) => GetMethods(type, typeof(T), filter);
    public static MemberInfo[] GetMembers<T>(Type type, BindingFlags filter) => GetMembers(type, typeof(T), filter);

    /// <summary>Orders two classes of one line of descent, the ancestor first.</summary>
    public static int sortDeclaringTypes(Type t1, Type t2)
    {
        if (t1 == t2)
            return 0;
        if (t1.IsSubclassOf(t2))
            return 1;
        return t2.IsSubclassOf(t1) ? -1 : throw new ArgumentException("啥情况？？");
    }

    /// <summary>The most derived class that all the objects share.</summary>
    public static Type GetCommonType(object[] objects)
    {
        var common = objects[0].GetType();
        while (!objects.All(common.IsInstanceOfType))
            common = common.BaseType!;
        return common;
    }

    /// <summary>True for a constructed form of a generic class, such as any <c>List&lt;&gt;</c>.</summary>
    public static bool IsKindOf(this Type type, Type generic) => type.IsGenericType && type.GetGenericTypeDefinition() == generic;

    // Reflection promises no order; tokens follow the declarations.
    private static T[] InOrder<T>(T[] members) where T : MemberInfo =>
    [
        .. members
            .OrderBy(member => member.DeclaringType!, Comparer<Type>.Create(sortDeclaringTypes))
            .ThenBy(member => member.MetadataToken),
    ];

    private static T[] Marked<T>(T[] members, Type mark) where T : MemberInfo =>
        Array.FindAll(members, member => member.IsDefined(mark, inherit: false));
}
