/*
 * Pins down the text form of the records exchanged with the server, through Json.Write, Json.Read
 * and Json.TryRead. Writing is exact about names, escapes, large numbers and dates. Reading is
 * lenient about unknown keys and about missing or null lists, but refuses a text with a broken
 * value as a whole. The tests share no state, and several write a value and read it back to show
 * that both directions agree.
 */
using System.Text.Json;

namespace Vimra.Game.Tests;

/// <summary>Records as they are written for the server, and read from it.</summary>
public sealed class JsonTests
{
    [Fact]
    public void Every_field_is_written_by_its_exact_name_also_when_it_is_empty()
    {
        // SkillList is set to null on purpose, to show that the field is written as null and not
        // left out. Parts and Level are not set, so their first values appear.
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
        // The expected texts are raw literals, so their backslashes are real letters of the
        // output. The emoji lies beyond 16 bits and becomes the pair D83D and DE00, while '>' is
        // written as it is.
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

    /// <summary>
    /// Null is refused for a number, although it is allowed for lists. The other cases are an
    /// unknown name, a number without an enum value, a text for a number, a missing closing brace,
    /// a bare null and no text at all.
    /// </summary>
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
        // A null board is replaced by a whole one with ten scores, so code may index it without a
        // check.
        Assert.Equal(10, user.BoardData.Light.Length);
        Assert.Empty(user.ScoutGroupData.ScoutList);
    }

    [Fact]
    public void A_board_with_too_few_scores_is_filled_up() =>
        Assert.Equal([7, .. new long[9]], Json.Read<P_BoardData>("""{"Light":[7]}""").Light);

    /// <summary>
    /// Here null has a meaning: ReceiveFriendList keeps the friends it has when the list is null,
    /// but takes over an empty one.
    /// </summary>
    [Fact]
    public void A_list_that_a_reply_may_leave_out_stays_null() =>
        Assert.Null(Json.Read<S2C_FriendList>("""{"FriendList":null}""").FriendList);

    // Other programs read numbers as decimal ones, which are exact only up to 2^53.
    [Theory]
    [InlineData(1000, "1000")]
    [InlineData((1L << 53) + 1, "\"9007199254740993\"")]
    [InlineData(long.MaxValue, "\"9223372036854775807\"")]
    [InlineData(long.MinValue, "-9223372036854775808")]
    public void Very_large_numbers_are_written_as_texts(long number, string written)
    {
        // 2^53 + 1 is the first whole number that a double cannot hold, so it gets quotes. The
        // smallest long is -2^63, a power of two that a double holds exactly, and stays plain.
        // Reading takes both forms.
        Assert.Equal(written, Json.Write(number));
        Assert.Equal(number, Json.Read<long>(written));
    }

    /// <summary>
    /// JSON has no form for NaN, and System.Text.Json throws on it by default.
    /// </summary>
    [Fact]
    public void What_is_no_number_is_written_as_null() => Assert.Equal("null", Json.Write(float.NaN));

    [Fact]
    public void Dates_are_written_to_the_second_in_world_time()
    {
        var date = new DateTime(2026, 12, 23, 7, 8, 9, 555, DateTimeKind.Utc);
        Assert.Equal("\"2026-12-23T07:08:09Z\"", Json.Write(date));
        Assert.Equal(DateTimeKind.Utc, Json.Read<DateTime>(Json.Write(date)).Kind);
        // Only the days are compared, because the largest date has a fraction of a second that
        // writing drops.
        Assert.Equal(DateTime.MaxValue.Date, Json.Read<DateTime>(Json.Write(DateTime.MaxValue)).Date);
    }

    [Fact]
    public void Account_maps_keep_the_servers_order_also_after_a_removal()
    {
        var user = Json.Read<P_UserData>("""{"ShipList":{"b":{"Level":2},"a":{},"c":{}}}""");
        // A plain Dictionary would put "d" into the slot freed by "a" and list b, d, c. The map
        // has to append instead.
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
        // The score is the value shifted down by 36 bits: 5 from the light side and 7 from the
        // dark side give 12, and the 99 in the lower bits does not count.
        board.Dark[6] = (7L << 36) + 99;
        Assert.Equal(12, board.GetScore(BoardType.AP, SideType.All));
    }
}
