-- For the component of the rooms: members speak there under the number of their account, and nobody
-- under another one's.
local st = require "util.stanza";
local jid = require "util.jid";

local members = module.host:gsub("^[^.]+%.", "");

local function refuse_others(event)
	local stanza = event.stanza;
	local number, host = jid.split(stanza.attr.from);
	if host == members and jid.resource(stanza.attr.to) == number then return; end
	event.origin.send(st.error_reply(stanza, "cancel", "not-acceptable"));
	return true;
end

module:hook("muc-occupant-pre-join", refuse_others, 10);
module:hook("muc-occupant-pre-change", refuse_others, 10);
