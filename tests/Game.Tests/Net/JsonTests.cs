using System.Text.Json;

namespace Vimra.Game.Tests;

public class JsonTests
{
    [Fact]
    public void Every_field_is_written_by_its_exact_name_also_when_it_is_empty()
    {
        string text = Json.Write(new P_ShipData { RecordID = "13", SkillList = null! });
        Assert.Contains("\"Parts\":[0,0,0]", text);
        Assert.Contains("\"SkillList\":null", text);
        Assert.Contains("\"Level\":1", text);
        Assert.Contains("\"_id\":", Json.Write(new P_UserSimpleData()));
    }

    [Theory]
    [InlineData("\"a\" \\ /\n\u0001", """\"a\" \\ /\n\u0001""")]
    [InlineData("<é한😀>", """\u003C\u00E9\uD55C\uD83D\uDE00>""")]
    public void Texts_are_written_in_plain_letters(string text, string written)
    {
        Assert.Equal($"\"{written}\"", Json.Write(text));
        Assert.Equal(text, Json.Read<string>(Json.Write(text)));
    }

    [Theory]
    [InlineData("{\"Type\":2}", RewardType.Money)]
    [InlineData("{\"Type\":\"Ship\",\"Unknown\":{\"a\":[1]}}", RewardType.Ship)]
    [InlineData("{}", RewardType.None)]
    public void Enums_are_read_by_name_or_number_and_unknown_keys_are_passed_over(string text, RewardType type) =>
        Assert.Equal(type, Json.Read<P_RewardData>(text).Type);

    /// <summary>Some reasons keep a number of their own: one added before them would take it, and be told as the other.</summary>
    [Fact]
    public void Each_reason_of_the_server_stands_for_itself() =>
        Assert.Equal(Enum.GetNames<Result>(), Enum.GetValues<Result>().Select(static it => it.ToString()));

    [Theory]
    [InlineData("{\"Stack\":null}")]
    [InlineData("{\"Type\":\"Nonsense\"}")]
    [InlineData("{\"Type\":-1}")]
    [InlineData("{\"Stack\":\"many\"}")]
    [InlineData("{\"Type\":\"Ship\"")]
    [InlineData("null")]
    [InlineData("")]
    public void A_text_with_a_broken_part_is_refused_as_a_whole(string text)
    {
        Assert.Throws<JsonException>(() => Json.Read<P_RewardData>(text));
        Assert.False(Json.TryRead<P_RewardData>(text, out _));
    }

    [Fact]
    public void Missing_and_null_fields_keep_their_first_values()
    {
        var user = Json.Read<P_UserData>(
            """{"Name":null,"ShipList":null,"BoardData":null,"ScoutGroupData":{"ScoutList":null}}"""
        );
        Assert.Equal("", user.Name);
        Assert.Empty(user.ShipList);
        Assert.Equal(10, user.BoardData.Light.Length);
        Assert.Empty(user.ScoutGroupData.ScoutList);
        Assert.Equal([7, .. new long[9]], Json.Read<P_BoardData>("""{"Light":[7]}""").Light);
        Assert.Null(Json.Read<S2C_FriendList>("""{"FriendList":null}""").FriendList);
    }

    [Fact]
    public void Large_numbers_and_dates_come_back_as_they_were()
    {
        var user = new P_UserData
        {
            Money = (1L << 53) + 1,
            Cash = 1000,
            AdsDate = new DateTime(2026, 12, 23, 7, 8, 9, 555, DateTimeKind.Utc),
        };
        string text = Json.Write(user);
        Assert.Contains("\"Cash\":1000", text);
        Assert.Contains("\"Money\":\"9007199254740993\"", text);
        Assert.Contains("\"AdsDate\":\"2026-12-23T07:08:09Z\"", text);
        var back = Json.Read<P_UserData>(text);
        Assert.Equal(user.Money, back.Money);
        Assert.Equal(DateTimeKind.Utc, back.AdsDate.Kind);
        Assert.Equal(DateTime.MaxValue.Date, Json.Read<DateTime>(Json.Write(DateTime.MaxValue)).Date);
        Assert.Equal("null", Json.Write(float.NaN));
        Assert.Equal($"[{long.MinValue},\"{long.MaxValue}\"]", Json.Write(new[] { long.MinValue, long.MaxValue }));
    }

    [Fact]
    public void Account_maps_keep_the_servers_order_also_after_a_removal()
    {
        var user = Json.Read<P_UserData>("""{"ShipList":{"b":{"Level":2},"a":{},"c":{}}}""");
        user.ShipList.Remove("a");
        user.ShipList["d"] = new P_ShipData();
        Assert.Equal(["b", "c", "d"], user.ShipList.Keys);
        Assert.Equal(["b", "c", "d"], Json.Read<P_UserData>(Json.Write(user)).ShipList.Keys);
    }

    [Fact]
    public void Board_scores_stand_in_the_upper_bits()
    {
        var board = new P_BoardData();
        board.Light[6] = 5L << 36;
        board.Dark[6] = (7L << 36) + 99;
        Assert.Equal(12, board.GetScore(BoardType.AP, SideType.All));
    }
}
