/*
 * Finds the public static methods of the "Requests" classes by reflection, calls each with sample
 * arguments and checks that the request gained as many filled slots as the method has parameters.
 */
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
            var arguments = method.GetParameters().Select(parameter => SampleRecords.Of(parameter.ParameterType)).ToArray();
            var sent = ((HttpManager.Operation)method.Invoke(null, arguments)!).request;
            ServerManager.requestManager.ClearRequests();

            // A bare request of the same code shows which slots are filled anyway. Two arguments
            // sharing one slot would give a difference of 1 against a length of 2.
            var bare = ServerManager.GetDataByOperationCode(sent.OpCode, waitLoading: false).request;
            Assert.Equal((method.Name, arguments.Length), (method.Name, Filled(sent) - Filled(bare)));
        }
    }

    /// <summary>
    /// The listed values must match what SampleRecords.Of produces, or an argument seems lost.
    /// MsgId is left out because it varies between requests.
    /// </summary>
    private static int Filled(RequestOperation request) => typeof(RequestOperation).GetProperties()
        .Where(slot => slot.Name != nameof(request.MsgId))
        .Count(slot => slot.GetValue(request) is "3,4" or true or 3 or 3L or (byte)1 or (byte)3 or ICollection { Count: > 0 });
}
