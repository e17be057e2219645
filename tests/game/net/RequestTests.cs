using System.Collections;
using System.Reflection;

namespace Tideward.Tests;

public sealed class RequestTests : GameTest
{
    /// <summary>Two arguments in one slot, or one in none, would go unnoticed until the feature is played.</summary>
    [Fact]
    public void Every_argument_of_every_request_travels_in_a_slot_of_its_own()
    {
        var requests = typeof(StageRequests).Assembly.GetTypes()
            .Where(type => type.Namespace == typeof(StageRequests).Namespace && type.Name.EndsWith("Requests"))
            .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static))
            .ToList();
        Assert.NotEmpty(requests);

        foreach (var method in requests)
        {
            var arguments = method.GetParameters().Select(parameter => Sample(parameter.ParameterType)).ToArray();
            var sent = ((HttpManager.Operation)method.Invoke(null, arguments)!).request;
            ServerManager.requestManager.ClearRequests();

            var bare = ServerManager.GetDataByOperationCode(sent.OpCode, waitLoading: false).request;
            Assert.Equal((method.Name, arguments.Length), (method.Name, Filled(sent) - Filled(bare)));
        }
    }

    private static object Sample(Type type)
    {
        if (type == typeof(string))
            return "text";
        if (type.IsValueType)
            return type.IsEnum ? Enum.ToObject(type, 1) : Convert.ChangeType(1, type);
        if (type.IsArray)
            return Array.CreateInstance(type.GetElementType()!, 1);

        var collection = Activator.CreateInstance(type)!;
        var item = Activator.CreateInstance(type.GenericTypeArguments[^1]);
        (collection as IList)?.Add(item);
        (collection as IDictionary)?.Add(1, item);
        return collection;
    }

    private static int Filled(RequestOperation request) => typeof(RequestOperation).GetProperties()
        .Where(slot => slot.Name != nameof(request.MsgId))
        .Count(slot => slot.GetValue(request) is "text" or true or 1 or 1L or (byte)1 or ICollection { Count: > 0 });
}
