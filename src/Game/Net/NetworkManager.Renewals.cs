using System.Reflection;
using System.Text.Json;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Marks the method of <see cref="NetworkManager"/> that takes a part of the account out of a reply. The part is read as the type
/// of the method's argument. A method without one is only called.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RenewalAttribute(RenewalType part) : Attribute
{
    public RenewalType Part => part;

    /// <summary>Whether the method runs after the reply's receiver, because it builds on its work.</summary>
    public bool AfterReceiver { get; init; }
}

// Parts of the account that the server sends along with any reply.
public sealed partial class NetworkManager
{
    /// <summary>Takes the parts that come before the reply's receiver.</summary>
    public void UpdateRenewalCheck(OrderedDictionary<string, string?>? renewallist) =>
        Renew(renewallist, afterReceiver: false);

    /// <summary>Takes the parts that build on the work of the reply's receiver.</summary>
    public void UpdateRenewalCheckNext(OrderedDictionary<string, string?>? renewallist) =>
        Renew(renewallist, afterReceiver: true);

    /// <summary>Asks the server for new parts, such as announcements of events.</summary>
    public void SendRenewalSystemData() => Send(new C2S_RenewalSystemData(), valueLoading: false);

    // By the names of the parts.
    static readonly Dictionary<string, (MethodInfo Method, bool AfterReceiver)> renewals = typeof(NetworkManager)
        .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .SelectMany(static method => method.GetCustomAttributes<RenewalAttribute>().Select(mark => (method, mark)))
        .ToDictionary(static it => it.mark.Part.ToString(), static it => (it.method, it.mark.AfterReceiver));

    void Renew(OrderedDictionary<string, string?>? parts, bool afterReceiver)
    {
        foreach (var (name, value) in parts ?? [])
            if (renewals.TryGetValue(name, out var handler) && handler.AfterReceiver == afterReceiver)
                Pass(name, value, handler.Method);
    }

    /// <summary>Reads a part and passes it to its method. An error ends this part alone.</summary>
    void Pass(string name, string? value, MethodInfo handler)
    {
        try
        {
            if (handler.GetParameters() is not [var wanted])
                handler.Invoke(this, null);
            else if (value is not (null or "" or "null"))
                handler.Invoke(this, [JsonSerializer.Deserialize(value, wanted.ParameterType, Json.Options)]);
        }
        catch (JsonException error)
        {
            Log.Warning($"{name} can't be read: {error.Message}");
        }
        catch (TargetInvocationException error)
        {
            Log.Error(error.InnerException!, name);
        }
    }

    [Renewal(RenewalType.RenewalData)]
    void UpdateUserData(P_UserData value) => userData = value;

    [Renewal(RenewalType.RenewalDailyData)]
    void UpdateDailyDataData(P_DailyData value)
    {
        userData.DailyData = value;
        Screens.Publish(ScreenEvent.Limits);
    }

    [Renewal(RenewalType.RenewalBoardData)]
    void UpdateBoardData(P_BoardData value)
    {
        userData.BoardData = value;
        PLAY_DATA.ins.dataTotalAPValue.Reset(userData);
        Screens.Publish(ScreenEvent.Boards);
    }

    [Renewal(RenewalType.RenewalAttendList)]
    void UpdateAttendData(OrderedDictionary<string, P_AttendData> value)
    {
        userData.AttendList = value;
        Screens.Publish(ScreenEvent.Attendance);
    }

    [Renewal(RenewalType.RenewalGameRecordList)]
    void UpdateRecordData(List<int> value)
    {
        userData.GameRecordList = value;
        Screens.Publish(ScreenEvent.GameRecords);
    }

    [Renewal(RenewalType.RenewalRepeatHotTimeEvent)]
    void UpdateRepeatHotTimeEventData(P_HotTimeEventData value) => PLAY_DATA.ins.hotTimeEvent.SetData(value);

    [Renewal(RenewalType.RenewalHotTimeEventList)]
    void UpdateHotTimeEventData(List<P_HotTimeEventData> value) => PLAY_DATA.ins.hotTimeEvent.SetData(value);

    // An empty list changes nothing: events end by their dates.
    [Renewal(RenewalType.RenewalEventShortcutList, AfterReceiver = true)]
    void UpdateEventListData(P_EventShortcutData[] value) => Announce(PLAY_DATA.ins.eventShortcutList, value);

    [Renewal(RenewalType.RenewalPickUpEventList)]
    void UpdatePickUpEventData(P_PickUpEventData[] value) => Announce(PLAY_DATA.ins.pickUpEvent, value);

    [Renewal(RenewalType.RenewalGachaShopEventList)]
    void UpdateGachaShopEventData(P_GachaShopEventData[] value) => Announce(PLAY_DATA.ins.mileageShopEvent, value);

    [Renewal(RenewalType.RenewalResEventList)]
    void UpdateConsumptionEvent(P_ResourceEvent[] value) => Announce(PLAY_DATA.ins.consumptionEvent, value);

    static void Announce<T>(EventDateTimeBase<T> events, T[] value)
        where T : P_EventBase
    {
        if (value.Length > 0)
            events.SetData(value);
    }
}
